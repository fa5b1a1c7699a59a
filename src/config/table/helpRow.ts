/** A line of help: a flag marks the title of a section, an empty row ends one. */
export type HelpRow = readonly [] | readonly [text: string, flag?: number];
