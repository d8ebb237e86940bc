"""Chances that are sure to sum up, although every one of them is written as a short number."""


def shares(weights, total=1.0, digits=6):
    """The total split by the weights; what rounding leaves over goes to the largest share."""
    whole = sum(weights)
    parts = [round(total * weight / whole, digits) for weight in weights]
    largest = parts.index(max(parts))
    parts[largest] = round(parts[largest] + total - sum(parts), digits)
    return parts


def by_level(low, high, level, levels, opens=(1,) * 6):
    """Six grade rates between those of the first and the last level; a grade comes only from its opening level on."""
    step = (level - 1) / (levels - 1)
    rates = [a + (b - a) * step if level >= first else 0 for a, b, first in zip(low, high, opens)]
    return shares(rates, 1.0, 4)
