/**
 * Works something out once for each row or store of a table. Rows never change, and tables that are read again
 * come with new ones, so nothing has to be forgotten.
 */
export function remember<K extends object, T>(work: (key: K) => T): (key: K) => T {
  const known = new WeakMap<K, T>();
  return (key) => {
    let value = known.get(key);
    if (value === undefined) {
      value = work(key);
      known.set(key, value);
    }
    return value;
  };
}
