/**
 * Loads all features: each folder with an `index.ts`, which registers the feature with the others. A new feature needs
 * no entry here.
 */
import.meta.glob('./*/index.ts', { eager: true });
