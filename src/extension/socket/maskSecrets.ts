const SECRET = /token|passw|secret|^key$|sessionkey|sign/i;

/** A copy for the log, without what proves somebody's identity. */
export function maskSecrets(value: unknown, depth = 0): unknown {
  if (!value || typeof value !== 'object' || depth > 2) return value;
  const copy: Record<string, unknown> = {};
  for (const [key, item] of Object.entries(value)) {
    copy[key] = SECRET.test(key) && item ? '***' : maskSecrets(item, depth + 1);
  }
  return copy;
}
