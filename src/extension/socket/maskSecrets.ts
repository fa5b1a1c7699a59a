const SECRET = /token|passw|secret|^key$|sessionkey|sign/i;

/** Copies a value for the log, with passwords, tokens and keys masked. */
export function maskSecrets(value: unknown, depth = 0): unknown {
  if (!value || typeof value !== 'object' || depth > 2) return value;
  const copy: Record<string, unknown> = {};
  for (const [key, item] of Object.entries(value)) {
    copy[key] = SECRET.test(key) && item ? '***' : maskSecrets(item, depth + 1);
  }
  return copy;
}
