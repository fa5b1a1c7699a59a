import type { PerformType } from '#core/constant/PerformType';
import type { Account, Role } from './accounts/Account';

/** Remote switches set by this channel. The client uses its defaults for all others. */
export const switches: Partial<Record<keyof typeof PerformType, unknown>> = {
  // Codes for binding a phone are written to the server's log: "SMS to 13800138000: 123456".
  BindPhone: 1,
  BindPhoneBySdk: 0,
  // Contact shown to players who have bound a phone. The gift itself is sent by mail.
  BindPhoneKefu: '10000',
  CloseWorldChat: 0,
  // No customer service exists.
  HideKefuBtn: 1,
  // Inviting friends brings no rewards.
  HangupFriendAdd: 0,
  // The English game runs on the testers' channel, but its players mustn't see the testers' console.
  OpenGM: 0,
  // Goods can be paid for with vouchers and coupons.
  Coupon: 1,
  // New players must accept the terms and the privacy policy.
  UserProtocol: 2,
};

/** Notices by language, shown after the start and to players who choose a server under maintenance. */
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

/** A game server as players see it. One process runs all of them; an account has a separate role on each. */
export interface GameServer {
  id: number;
  /** Name in the list of servers: the group's name and the server's number. */
  name: string;
  /** Name of the group in the list of servers. */
  list: string;
  health: Health;
  /** Opening time in seconds. Some features open a number of days after it. */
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
