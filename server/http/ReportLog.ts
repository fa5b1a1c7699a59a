import { appendFileSync, mkdirSync, renameSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { clock } from '#runtime/Clock';
import type { Query } from './query';

/** A full file makes way for a new one; the last full one is kept. */
const FULL = 4 << 20;
/** Also within JSON that stands in JSON. */
const SECRETS = /((?:token|passw(?:or)?d|session_?key|sign)[\\"']*\s*[=:]\s*[\\"']*)[^&\s\\"',}]+/gi;

/** What clients report, a line of JSON each. */
export class ReportLog {
  constructor(
    private readonly file: string,
    /** No other fields are kept. */
    private readonly fields: readonly string[],
  ) {
    mkdirSync(dirname(file), { recursive: true, mode: 0o700 });
  }

  add(query: Query): void {
    const report = Object.fromEntries(
      this.fields.map((name) => [name, query.get(name)?.replace(SECRETS, '$1***')]),
    );
    if ((statSync(this.file, { throwIfNoEntry: false })?.size ?? 0) > FULL) {
      renameSync(this.file, `${this.file}.last`);
    }
    appendFileSync(this.file, `${JSON.stringify({ at: new Date(clock.now()), ...report })}\n`);
  }
}
