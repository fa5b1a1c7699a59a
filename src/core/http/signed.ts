import { Account } from '#core/agent/Account';
import type { HttpParams } from '#extension/http/HttpMgr';
import { clock } from '#runtime/Clock';
import { md5 } from '#runtime/Digest';

/**
 * Adds the fields that identify the client, and the signature, to the parameters of a request to the account and
 * directory service. Fields that the caller has set stay as they are.
 */
export function signed(params: HttpParams, ptId: string): HttpParams {
  const { serVer, osCode, platform, subPlatform } = Account.Ins;
  const common = { serVer, os_code: osCode, platform, subPlatform, pt_id: ptId };
  for (const [name, value] of Object.entries(common)) if (!params.contains(name)) params.add(name, value);
  params.add('time', String(clock.now()));
  return params.add('sign', signatureOf(params));
}

/** Digest of all parameters, sorted by name, and the account's key. */
export function signatureOf(params: HttpParams): string {
  const names = params.getKeys().sort((a, b) => (a < b ? -1 : a > b ? 1 : 0));
  return md5(names.map((name) => `${name}=${params.get(name)}`).join('&') + Account.Ins.loginKey);
}
