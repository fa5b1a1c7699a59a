/**
 * Caches a computed value for each row or store of a table. Rows never change, and tables that are loaded again come
 * with new rows, so the cache is never stale.
 */
export function remember<K extends object, T>(work: (key: K) => T): (key: K) => T {
  const cache = new WeakMap<K, T>();
  return (key) => {
    let value = cache.get(key);
    if (value === undefined) {
      value = work(key);
      cache.set(key, value);
    }
    return value;
  };
}
