/** Converts an argument of the tutorial's functions, which is a text or a number. */
export const int = (value: unknown): number => Number.parseInt(String(value ?? 0), 10) || 0;

export const number = (value: unknown): number => Number(value ?? 0) || 0;

/** Functions of the tutorial's language by their names. */
export type Vocabulary = Readonly<Record<string, (args: unknown[]) => unknown>>;
