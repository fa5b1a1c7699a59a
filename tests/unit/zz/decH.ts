import { Dictionary } from '#framework/runtime/Dictionary';
import { List } from '#framework/runtime/List';
import { Op, nestedPlan, planOf, type Plan as OldPlan, type PlannedField } from '#framework/runtime/codec/wire/plan';
import { PBType } from '#framework/runtime/codec/wire/types';
let bytes = new Uint8Array(0); let at = 0;
const texts = new TextDecoder('utf-8', { ignoreBOM: true });
const P = List.prototype;
const newList = (): any[] => Object.setPrototypeOf([], P);
const enum R { Whole, Flag, Text, Record, Records, Texts, Pack, One, Map }
interface Step { name: string; op: R; type: PBType; field: PlannedField; plan: Plan | undefined }
interface Plan { prototype: object; byKey: (Step|undefined)[]; lists: PlannedField[]; }
const plans = new Map<any, Plan>();
function plan2(type: any): Plan { let p = plans.get(type); if (!p) { const o = planOf(type); const byKey: (Step|undefined)[] = new Array(400).fill(undefined);
  p = { prototype: type.prototype, byKey, lists: o.lists as any }; plans.set(type, p);
  o.byNumber.forEach((f, no) => { if (!f) return; const add = (wire: number, op: R) => { byKey[no * 8 + wire] = { name: f.name, op, type: f.type, field: f, plan: undefined }; };
    if (f.op <= Op.Signed) add(0, R.Whole); else if (f.op === Op.Bool) add(0, R.Flag); else if (f.op === Op.Text) add(2, R.Text); else if (f.op === Op.Record) add(2, R.Record);
    else if (f.op === Op.RecordList) add(2, R.Records); else if (f.op === Op.TextList) add(2, R.Texts); else { add(0, R.One); add(2, R.Pack); } }); }
  return p; }
export function decode(type: any, data: Uint8Array){ bytes=data; at=0; return readRecord(plan2(type), data.length, 0); }
function nested(step: Step): Plan { const p = step.plan; return p !== undefined ? p : (step.plan = plan2(step.field.ref)); }
function readRecord(plan: Plan, end: number, depth: number): any {
  const { byKey, lists } = plan; const buf = bytes; const record: any = Object.create(plan.prototype);
  let p = at; let last: Step|undefined; let list: any[] = NONE; let made = 0;
  while (p < end) {
    let key = buf[p++];
    if (key > 127) { at = p - 1; key = readVarint(); p = at; }
    const step = byKey[key];
    if (step === undefined) throw 1;
    let v = buf[p++];
    if (v > 127) { at = p - 1; v = step.op === R.Whole ? readNumber(step.type) : readVarint(); p = at; }
    switch (step.op) {
      case R.Whole: record[step.name] = v; continue;
      case R.Flag: record[step.name] = v !== 0; continue;
      case R.Text: { const s = p; p += v; if (p > end) throw 3; record[step.name] = readText(buf, s, p); continue; }
      case R.Record: { at = p; p += v; if (p > end) throw 3; record[step.name] = readRecord(nested(step), p, depth + 1); continue; }
    }
    if (step !== last) { last = step; const known = made === 0 ? undefined : record[step.name]; if (known === undefined) { list = newList(); record[step.name] = list; made++; } else list = known; }
    const s = p; p += v; if (p > end) throw 3;
    if (step.op === R.Records) { at = s; list[list.length] = readRecord(nested(step), p, depth + 1); }
    else if (step.op === R.Texts) list[list.length] = readText(buf, s, p);
    else { let q = s; while (q < p) { let v: any = buf[q++]; if (v > 127) { at = q - 1; v = readNumber(step.type); q = at; } list[list.length] = v; } }
  }
  if (made < lists.length) for (const f of lists) if (!record[f.name]) record[f.name] = f.op === Op.Map ? new Dictionary() : newList();
  return record;
}
const NONE: any[] = [];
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
