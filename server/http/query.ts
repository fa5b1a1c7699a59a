import { md5 } from '#runtime/Digest';
import { sameSecret } from '../accounts/passwords';

export type Query = ReadonlyMap<string, string>;

/** Parses a query. Undefined if a name occurs twice, as it would be unclear which value was signed. */
export function readQuery(text: string): Query | undefined {
  const pairs = [...new URLSearchParams(text)];
  const query = new Map(pairs);
  return query.size === pairs.length ? query : undefined;
}

/** Whether the query has a valid signature for this key. */
export function isSigned(query: Query, key: string): boolean {
  const names = [...query.keys()].filter((name) => name !== 'sign').sort();
  const text = names.map((name) => `${name}=${query.get(name)}`).join('&');
  return sameSecret(query.get('sign') ?? '', md5(text + key));
}
