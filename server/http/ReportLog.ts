import { appendFileSync, mkdirSync, renameSync, statSync } from 'node:fs';
import { dirname } from 'node:path';
import { clock } from '#runtime/Clock';
import type { Query } from './query';

/** Size in bytes at which a new file begins. Only the last full one is kept. */
const MAX_SIZE = 4 << 20;
/** Matches secrets in addresses and in JSON, also if that is nested in a JSON string. */
const SECRETS = /((?:token|passw(?:or)?d|session_?key|sign)[\\"']*\s*[=:]\s*[\\"']*)[^&\s\\"',}]+/gi;

/** A log of clients' reports, with one JSON object per line. */
export class ReportLog {
  constructor(
    private readonly file: string,
    /** Names of the fields to log. Others are dropped. */
    private readonly fields: readonly string[],
  ) {
    mkdirSync(dirname(file), { recursive: true, mode: 0o700 });
  }

  add(query: Query): void {
    const report = Object.fromEntries(
      this.fields.map((name) => [name, query.get(name)?.replace(SECRETS, '$1***')]),
    );
    if ((statSync(this.file, { throwIfNoEntry: false })?.size ?? 0) > MAX_SIZE) {
      renameSync(this.file, `${this.file}.last`);
    }
    appendFileSync(this.file, `${JSON.stringify({ at: new Date(clock.now()), ...report })}\n`);
  }
}
