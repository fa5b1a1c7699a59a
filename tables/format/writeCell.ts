import { CellKind, type Column } from '#config/column/Column';
import type { BinaryWriter } from '#runtime/codec/BinaryWriter';

/** Writes a value. Throws an error that names the expected type when the value doesn't fit the column. */
export function writeCell(writer: BinaryWriter, column: Column, value: unknown): void {
  switch (column.kind) {
    case CellKind.Int:
      writer.writeInt(whole(value, 2 ** 31 - 1));
      break;
    case CellKind.Long:
      writer.writeLong(whole(value, Number.MAX_SAFE_INTEGER));
      break;
    case CellKind.Number:
      writer.writeNumber(real(value));
      break;
    case CellKind.String:
    case CellKind.Localised:
      if (typeof value !== 'string') throw new TypeError(`a text was expected, not ${shown(value)}`);
      writer.writeString(value);
      break;
    case CellKind.JsonText:
    case CellKind.Json:
      writer.writeString(jsonOf(value));
      break;
    case CellKind.List:
      writeList(writer, value, (item) => writeCell(writer, column.element as Column, item));
      break;
    case CellKind.Rewards:
      writeList(writer, value, (item) => writeReward(writer, item));
      break;
    case CellKind.Vector: {
      const { x, y } = value as { x?: unknown; y?: unknown };
      writer.writeNumber(real(x));
      writer.writeNumber(real(y));
    }
  }
}

function writeList(writer: BinaryWriter, value: unknown, writeItem: (item: unknown) => void): void {
  if (!Array.isArray(value)) throw new TypeError(`a list was expected, not ${shown(value)}`);
  writer.writeInt(value.length);
  value.forEach(writeItem);
}

function writeReward(writer: BinaryWriter, item: unknown): void {
  const triple = Array.isArray(item) ? item : [];
  if (triple.length !== 3) throw new TypeError(`type, code and amount were expected, not ${shown(item)}`);
  writer.writeInt(whole(triple[0], 2 ** 31 - 1));
  writer.writeInt(whole(triple[1], 2 ** 31 - 1));
  writer.writeLong(whole(triple[2], Number.MAX_SAFE_INTEGER));
}

/** The value as JSON. An empty text and an empty list are written as the empty text. */
function jsonOf(value: unknown): string {
  if (value === '' || (Array.isArray(value) && !value.length)) return '';
  if (value === undefined || typeof value === 'string') {
    throw new TypeError(`the list or object itself was expected, not ${shown(value)}`);
  }
  return JSON.stringify(value);
}

function whole(value: unknown, max: number): number {
  if (Number.isInteger(value) && Math.abs(value as number) <= max) return value as number;
  throw new TypeError(`a whole number of at most ${max} was expected, not ${shown(value)}`);
}

function real(value: unknown): number {
  if (Number.isFinite(value)) return value as number;
  throw new TypeError(`a number was expected, not ${shown(value)}`);
}

const shown = (value: unknown) => (value === undefined ? 'nothing' : JSON.stringify(value));
