/** Declares several UI parts of one type: `this.parts(partsNamed(['btn_6', 'btn_30'], GameButton))` */
export const partsNamed = <K>(names: readonly string[], kind: K): Record<string, K> =>
  Object.fromEntries(names.map((name) => [name, kind]));
