/**
 * The settings file at the project's root holds the values that prove a client genuine. Git doesn't track it; the
 * client's build and the stand-in server read the same file.
 */
import { randomBytes } from 'node:crypto';
import { existsSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { Proofs } from '#core/agent/proofs';

export type Settings = Proofs;

export const settingsFile = join(import.meta.dirname, '../../settings.local.json');

/** Patterns that the proofs must match. */
const PATTERNS = {
  framePrefix: /^[0-9A-F]{16}$/,
  signKey: /^[0-9a-f]{32}$/,
  clientPassword: /^[\x21-\x7e]{7}$/,
};

/** Reads the settings. If they are missing or damaged, throws an error that contains none of their values. */
export function readSettings(file = settingsFile): Settings {
  if (!existsSync(file)) {
    throw new Error(
      `No ${file}: "npm start" writes one. A build for another server needs the file of that one.`,
    );
  }
  const settings = parse(readFileSync(file, 'utf8'));
  for (const [name, pattern] of Object.entries(PATTERNS)) {
    if (!pattern.test(String(settings?.[name as keyof Settings]))) {
      throw new Error(`${file} is damaged: "${name}" must match ${pattern}.`);
    }
  }
  const { loginLink = false, loginLinkHosts = [], avatarHosts = [] } = settings ?? {};
  if (typeof loginLink !== 'boolean' || ![loginLinkHosts, avatarHosts].every(Array.isArray)) {
    throw new Error(
      `${file} is damaged: "loginLink" must be true or false, "loginLinkHosts" and "avatarHosts" lists.`,
    );
  }
  return { ...settings, loginLink, loginLinkHosts, avatarHosts } as Settings;
}

/** Reads the settings. At the first start, writes random ones. */
export function makeSettings(file = settingsFile): Settings {
  if (!existsSync(file)) {
    const settings: Settings = {
      framePrefix: randomBytes(8).toString('hex').toUpperCase(),
      signKey: randomBytes(16).toString('hex'),
      clientPassword: randomBytes(4).toString('hex').slice(1),
      loginLink: false,
      loginLinkHosts: [],
      avatarHosts: [],
    };
    writeFileSync(file, `${JSON.stringify(settings, undefined, 2)}\n`, { mode: 0o600, flag: 'wx' });
  }
  return readSettings(file);
}

/** Undefined for invalid JSON, as the parser's own error message would quote the file. */
function parse(text: string): Partial<Settings> | undefined {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
