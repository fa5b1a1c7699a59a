import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';

const SALT = 16;
const KEY = 32;

/** Salt and hash of a password, as text. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(SALT);
  return `${salt.toString('hex')}:${(await derive(password, salt)).toString('hex')}`;
}

export async function checkPassword(password: string, hashed: string): Promise<boolean> {
  const [salt, key] = hashed.split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, salt), key);
}

/** One after the other: files are written by the same few threads, and many logins at once would keep them from it. */
let last: Promise<unknown> = Promise.resolve();

function derive(password: string, salt: Buffer): Promise<Buffer> {
  const work = () =>
    new Promise<Buffer>((resolve, reject) => {
      scrypt(password, salt, KEY, (error, key) => (error ? reject(error) : resolve(key)));
    });
  const key = last.then(work);
  last = key.catch(() => undefined);
  return key;
}

/** Compares two secrets in a time that tells nothing about them. */
export function sameSecret(a: string, b: string): boolean {
  return timingSafeEqual(digest(a), digest(b));
}

function digest(text: string): Buffer {
  return createHash('sha256').update(text).digest();
}

/** What may be stored of a random key that its owner shows again later. */
export function hashKey(key: string): string {
  return digest(key).toString('hex');
}

export function randomKey(): string {
  return randomBytes(24).toString('hex');
}
