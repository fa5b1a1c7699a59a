import { createHash, randomBytes, scrypt, timingSafeEqual } from 'node:crypto';

const SALT_BYTES = 16;
const KEY_BYTES = 32;

/** Salt and hash of a password, as "salt:hash" in hexadecimal. */
export async function hashPassword(password: string): Promise<string> {
  const salt = randomBytes(SALT_BYTES);
  return `${salt.toString('hex')}:${(await derive(password, salt)).toString('hex')}`;
}

export async function checkPassword(password: string, hashed: string): Promise<boolean> {
  const [salt, key] = hashed.split(':').map((part) => Buffer.from(part, 'hex'));
  return timingSafeEqual(await derive(password, salt), key);
}

/** Passwords are hashed one at a time: many logins at once would take the few threads that also write files. */
let lastHash: Promise<unknown> = Promise.resolve();

function derive(password: string, salt: Buffer): Promise<Buffer> {
  const work = () =>
    new Promise<Buffer>((resolve, reject) => {
      scrypt(password, salt, KEY_BYTES, (error, key) => (error ? reject(error) : resolve(key)));
    });
  const key = lastHash.then(work);
  lastHash = key.catch(() => undefined);
  return key;
}

/** Compares two secrets in constant time. */
export function sameSecret(a: string, b: string): boolean {
  return timingSafeEqual(digest(a), digest(b));
}

function digest(text: string): Buffer {
  return createHash('sha256').update(text).digest();
}

/** Hash under which a random key may be stored. */
export function hashKey(key: string): string {
  return digest(key).toString('hex');
}

export function randomKey(): string {
  return randomBytes(24).toString('hex');
}
