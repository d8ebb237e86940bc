// The layer's first file; it goes when others have come.
