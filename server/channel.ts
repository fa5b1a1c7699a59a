import type { PerformType } from '#core/constant/PerformType';
import type { Account, Role } from './accounts/Account';

/** The remote switches that the channel sets. All others keep the client's own defaults. */
export const switches: Partial<Record<keyof typeof PerformType, unknown>> = {
  // The code for a phone stands in the server's log: "SMS to 13800138000: 123456".
  BindPhone: 1,
  BindPhoneBySdk: 0,
  // The contact that players see once they have bound a phone. The gift itself comes by mail.
  BindPhoneKefu: '10000',
  CloseWorldChat: 0,
  // Nobody is there to help.
  HideKefuBtn: 1,
  // Friends who come by an invitation bring nothing yet.
  HangupFriendAdd: 0,
  // English players are on the channel of the testers, whose console isn't for them.
  OpenGM: 0,
  // Vouchers and coupons pay for goods.
  Coupon: 1,
  // New players read and accept the terms and the privacy policy.
  UserProtocol: 2,
};

/** By language. Also what players read who choose the server under maintenance. */
export const notices = new Map([
  ['cn', '欢迎来到冒险世界！\n星光大陆4服正在维护，其他区服照常开放。祝您旅途愉快！'],
  [
    'en',
    'Welcome to the world of adventure!\nOne server is under maintenance; all others are open as usual. Have a good journey!',
  ],
]);

export enum Health {
  Smooth = 2,
  /** Recommended to new players. */
  New = 3,
  Maintained = 4,
}

/** A game server as players see it. One process plays them all; an account has its own role on each. */
export interface GameServer {
  id: number;
  /** As the list of servers writes it: list and number. */
  name: string;
  /** The list that names it. */
  list: string;
  health: Health;
  /** Server time in seconds. Some features open days later. */
  openDt: number;
}

const openedOn = (date: string) => Date.parse(`${date}T00:00:00+08:00`) / 1000;

export const gameServers: readonly GameServer[] = [
  { id: 1, name: '晨曦大陆1服', list: '晨曦大陆', health: Health.Smooth, openDt: openedOn('2024-01-01') },
  { id: 2, name: '晨曦大陆2服', list: '晨曦大陆', health: Health.Smooth, openDt: openedOn('2024-02-01') },
  { id: 3, name: '星光大陆3服', list: '星光大陆', health: Health.New, openDt: openedOn('2024-06-01') },
  { id: 4, name: '星光大陆4服', list: '星光大陆', health: Health.Maintained, openDt: openedOn('2024-07-01') },
];

/** The server on which an account has this role. */
export function serverOf({ record }: Account, role: Role): GameServer | undefined {
  return gameServers.find(({ id }) => record.roles[id] === role);
}
