/**
 * The features that the game has: each folder with an `index.ts`, which adds what the feature has to the tables of
 * the others. A new one only has to be there.
 */
import.meta.glob('./*/index.ts', { eager: true });
