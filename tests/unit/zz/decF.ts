import { Dictionary } from '#framework/runtime/Dictionary';
import { List } from '#framework/runtime/List';
import { Op, nestedPlan, planOf, type Plan, type PlannedField } from '#framework/runtime/codec/wire/plan';
import { PBType } from '#framework/runtime/codec/wire/types';
let bytes = new Uint8Array(0); let at = 0;
const texts = new TextDecoder('utf-8', { ignoreBOM: true });
const P = List.prototype;
const newList = (): any[] => new (List as any)();
export function decode(type: any, data: Uint8Array){ bytes=data; at=0; return readRecord(planOf(type), data.length, 0); }
function readRecord(plan: Plan, end: number, depth: number): any {
  const { byNumber, lists } = plan; const buf = bytes; const record: any = Object.create(plan.prototype);
  let p = at; let lastField: PlannedField|undefined; let lastList: any[]|undefined; let made = 0;
  while (p < end) {
    let key = buf[p++];
    if (key > 127) { at = p - 1; key = readVarint(); p = at; }
    const field = byNumber[key >>> 3];
    if (field === undefined) throw 1;
    if ((key & 7) === 0) {
      let v: any = buf[p++];
      if (v > 127 || field.op === Op.Bool) { at = p - 1; v = readNumber(field.type); p = at; }
      if (field.op <= Op.Bool) record[field.name] = v; else throw 2;
    } else {
      let len = buf[p++];
      if (len > 127) { at = p - 1; len = readVarint(); p = at; }
      const stop = p + len; if (stop > end) throw 3;
      switch (field.op) {
        case Op.Text: record[field.name] = readText(buf, p, stop); p = stop; break;
        case Op.Record: at = p; record[field.name] = readRecord(nestedPlan(field), stop, depth + 1); p = stop; break;
        default: {
          if (field !== lastField) { lastField = field; lastList = made === 0 ? undefined : record[field.name]; if (lastList === undefined) { lastList = newList(); record[field.name] = lastList; made++; } }
          const list = lastList as any[];
          if (field.op === Op.RecordList) { at = p; list[list.length] = readRecord(nestedPlan(field), stop, depth + 1); }
          else if (field.op === Op.TextList) list[list.length] = readText(buf, p, stop);
          else while (p < stop) { let v: any = buf[p++]; if (v > 127) { at = p - 1; v = readNumber(field.type); p = at; } list[list.length] = v; }
          p = stop;
        }
      }
    }
  }
  if (made < lists.length) for (const f of lists) if (!record[f.name]) record[f.name] = f.op === Op.Map ? new Dictionary() : newList();
  at = p; return record;
}
function readVarint(): number { let v = 0, m = 1; for (;;) { const b = bytes[at++]; v += (b & 127) * m; if (b < 128) return v; m *= 128; } }
function readNumber(type: PBType): any { const v = readVarint(); return type === PBType.bool ? v !== 0 : v; }
function readText(buf: Uint8Array, start: number, end: number): string {
  if (end - start > 64) return texts.decode(buf.subarray(start, end));
  let text = ''; let i = start;
  while (i + 7 < end) {
    const a = buf[i], b = buf[i + 1], c = buf[i + 2], d = buf[i + 3], e = buf[i + 4], f = buf[i + 5], g = buf[i + 6], h = buf[i + 7];
    if ((a | b | c | d | e | f | g | h) & 128) return text + wide(buf, i, end);
    text += String.fromCharCode(a, b, c, d, e, f, g, h); i += 8;
  }
  if (i + 3 < end) {
    const a = buf[i], b = buf[i + 1], c = buf[i + 2], d = buf[i + 3];
    if ((a | b | c | d) & 128) return text + wide(buf, i, end);
    text += String.fromCharCode(a, b, c, d); i += 4;
  }
  if (i === end) return text;
  const a = buf[i], b = i + 1 < end ? buf[i + 1] : 0, c = i + 2 < end ? buf[i + 2] : 0;
  if ((a | b | c) & 128) return text + wide(buf, i, end);
  if (i + 1 === end) return text + String.fromCharCode(a);
  return text + (i + 2 === end ? String.fromCharCode(a, b) : String.fromCharCode(a, b, c));
}
function wide(buf: Uint8Array, start: number, end: number): string {
  let text = '';
  for (let i = start; i < end; ) {
    const a = buf[i];
    if (a < 128) { text += String.fromCharCode(a); i++; }
    else {
      const b = buf[i + 1], c = buf[i + 2];
      if (a < 0xe1 || a > 0xec || i + 2 >= end || (b & 0xc0) !== 128 || (c & 0xc0) !== 128) return text + texts.decode(buf.subarray(i, end));
      text += String.fromCharCode(((a & 15) << 12) | ((b & 63) << 6) | (c & 63)); i += 3;
    }
  }
  return text;
}
