import type { FieldTable, MessageClass } from '#runtime/codec/wire/message';
import { Dictionary } from '#runtime/Dictionary';
import { messageClasses } from './Protocol';

type Schemas<F> = {
  readonly [N in keyof F & string as F[N] extends { getDefines(): FieldTable; new (): infer M }
    ? keyof M extends never
      ? never
      : `${N}_Def`
    : never]: () => FieldTable;
};

/** The schema functions of a file's messages: each gives a new field table. Messages without fields have none. */
export function schemasOf<F extends object>(file: F): Schemas<F> {
  const classes = messageClasses(file).filter(([, type]) => type.hasFields);
  return Object.fromEntries(
    classes.map(([name, type]) => [`${name}_Def`, () => tableOf(type)]),
  ) as Schemas<F>;
}

function tableOf(type: MessageClass): FieldTable {
  const table: FieldTable = new Dictionary();
  for (const [no, field] of type.getDefines() ?? []) table.add(no, { ...field });
  return table;
}
