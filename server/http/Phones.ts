import { randomInt } from 'node:crypto';
import { clock } from '#runtime/Clock';
import { sameSecret } from '../accounts/passwords';
import type { World } from '../game/World';
import type { Action } from './Directory';
import type { Query } from './query';

/** Replaces a phone network: messages are written to the server's log. Tests replace `send`. */
export const sms = {
  send: (world: World, phone: string, text: string): void => world.log(`SMS to ${phone}: ${text}`),
};

interface Sent {
  readonly phone: string;
  readonly code: string;
  readonly at: number;
  tries: number;
}

const SECOND = 1000;
/** Milliseconds for which a code is valid. */
const CODE_LIFETIME = 300 * SECOND;
/** Minimum milliseconds between two codes. */
const CODE_INTERVAL = 60 * SECOND;
const MAX_TRIES = 5;
const PHONE = /^1\d{10}$/;
/** Progress that a player needs before the client offers binding a phone. 0 for no condition. */
const needed = { createRoleTime: 0, main_line: 20, star: 0 };

const OK = { code: 200 };
const no = (msg: string) => ({ code: 400, msg });

/** The service that binds accounts to phones. The player proves a number by entering a code sent to it. */
export function phoneActions(world: World): Record<string, Action> {
  /** The last code sent, by account name. */
  const sent = new Map<string, Sent>();
  /** The account of a request, if its session key is valid. */
  const accountOf = (query: Query) =>
    world.accounts.resume(Number(query.get('player_id')), query.get('session_key') ?? '')?.account;
  return {
    mobile_api: {
      signed: true,
      answer: (query) => {
        const account = world.accounts.get(query.get('openid') ?? '');
        return { ...OK, data: { bind: account?.record.phone ? 1 : 0 } };
      },
    },
    get_rolePhoneBindApi: {
      signed: true,
      answer: (query) => (query.get('actionType') === '1' ? { data: needed } : { ret: 'success' }),
    },
    mobile_code: {
      signed: true,
      answer(query) {
        const account = accountOf(query);
        const phone = query.get('mobile') ?? '';
        if (!account) return no('登录已过期，请重新登录');
        if (!PHONE.test(phone)) return no('手机号不正确');
        const { name } = account.record;
        const now = clock.now();
        if (now - (sent.get(name)?.at ?? 0) < CODE_INTERVAL) return no('请稍后再获取验证码');
        const code = String(randomInt(1e6)).padStart(6, '0');
        sent.set(name, { phone, code, at: now, tries: 0 });
        sms.send(world, phone, code);
        return OK;
      },
    },
    mobile_bind: {
      signed: true,
      async answer(query) {
        const account = accountOf(query);
        if (!account) return no('登录已过期，请重新登录');
        const last = sent.get(account.record.name);
        const holds = last && clock.now() - last.at < CODE_LIFETIME && last.tries++ < MAX_TRIES;
        if (!holds || last.phone !== query.get('mobile')) return no('请先获取验证码');
        if (!sameSecret(last.code, query.get('mobile_code') ?? '')) return no('验证码错误');
        sent.delete(account.record.name);
        account.record.phone = last.phone;
        await account.file.save();
        return OK;
      },
    },
  };
}
