import { constAmounts } from '#config/constants';
import * as MailProto from '#proxy/proto/MailProto';
import { MailType } from '#proxy/proto/MailProto';
import { LONGEST_LETTER } from '#rules/player/letters';
import { i18n } from '#runtime/i18n';
import { tryReadJson } from '#runtime/tryReadJson';
import { demand, ErrorCode } from '../ErrorCode';
import { firstLetter, letters as lettersBack } from '../game/chat/lines';
import { enrich } from '../game/dev/richPlayer';
import { give, sums, worthNow } from '../game/entities';
import { refuse } from '../game/friends/bonds';
import { handlers } from '../game/handlers';
import type { Player } from '../game/Player';
import { answersAt, neighbourOnlineAt, type Person, person } from '../game/people/index';
import {
  asTimePasses,
  DAYS,
  dropLetters,
  letterInfo,
  lettersOf,
  lettersSeen,
  mailOf,
  periodAt,
  sendMail,
} from '../game/world/index';

const MAX_BLOCKED = 200;

const mailbox = (player: Player) => lettersOf(player, player.id);

function welcome(player: Player): void {
  if (mailOf(player).isWelcomed) return;
  mailOf(player).isWelcomed = true;
  const gifts = constAmounts('WelcomeGifts');
  sendMail(player, MailType.EMailTypeCreateRole, gifts);
}

/** Sends a letter with a personal text. */
function write(from: Person, to: Person, text: string): void {
  const { id, name } = from.role;
  const words = { theme: name, content: [text], ext: { fromPlayer: id, fromPlayerName: name } };
  sendMail(to, MailType.EMailTypePersonalMessage, [], [], words);
}

asTimePasses((player, from, to) => {
  const state = mailOf(player);
  const secondDay = periodAt(DAYS, player.role.createDt).next;
  if (secondDay > from && secondDay <= to) {
    write(neighbourOnlineAt(player, secondDay, 0), player, i18n(firstLetter[0]));
  }
  for (const { from: id, dt } of state.awaited.filter(({ dt }) => dt <= to)) {
    const friend = state.blocked.includes(id) ? undefined : person(player.world, id);
    if (friend) write(friend, player, i18n(lettersBack[(id + dt) % lettersBack.length][0]));
  }
  state.awaited = state.awaited.filter(({ dt }) => dt > to);
});

/** Players who start with everything have letters of each kind. */
enrich('Mail', (player) => {
  welcome(player);
  if (mailbox(player).length > 1) return;
  const gifts = constAmounts('WelcomeGifts');
  sendMail(player, MailType.EMailTypeSeasonArenaSeasonRank, gifts, [7]);
  for (const neighbour of [7, 8]) {
    const friend = person(player.world, neighbour);
    if (friend) write(friend, player, i18n(lettersBack[neighbour % lettersBack.length][0]));
  }
  for (const letter of mailbox(player).slice(-1)) letter.isRead = true;
});

const blackList = (player: Player) => ({ blackList: mailOf(player).blocked });

export default handlers(MailProto, {
  GetMailList(player) {
    welcome(player);
    return { mailList: mailbox(player).map(letterInfo) };
  },

  /** A letter that has made room for a new one is missing in the reply. One that has just expired isn't. */
  ReadMail(player, { uuid }) {
    const letters = lettersSeen(player, player.id).filter((letter) =>
      uuid ? letter.uuid === uuid : !letter.isRead,
    );
    // When a request is repeated after a lost reply, its letters are read already, and nothing is given twice.
    const unread = letters.filter(({ isRead }) => !isRead);
    for (const letter of unread) {
      letter.isRead = true;
      // Shares of a stage's earnings become amounts, which no longer grow with the player's stage.
      letter.amounts = worthNow(player, letter.amounts);
    }
    const amounts = unread.flatMap(({ amounts }) => amounts);
    const clientReward = amounts.length ? give(player, sums(amounts)) : undefined;
    return { mailList: letters.map(letterInfo), clientReward };
  },

  /** The client doesn't ask for a confirmation, so unread letters are kept. */
  DelMail(player, { uuid }) {
    const isGone = (letter: { uuid: string; isRead?: boolean }) =>
      letter.isRead === true && (!uuid || letter.uuid === uuid);
    return { uuids: dropLetters(player, player.id, isGone) };
  },

  AddPersonalMail(player, { playerId, content }) {
    const other = person(player.world, playerId);
    const words = tryReadJson<unknown[]>(content);
    const text = Array.isArray(words) && words[0];
    demand(other && playerId !== player.id);
    demand(typeof text === 'string' && text.trim() && text.length <= LONGEST_LETTER);
    demand(!mailOf(other).blocked.includes(player.id), ErrorCode.Blocked);
    write(player, other, text);
    const dt = answersAt(other, player.world.now);
    const { awaited } = mailOf(player);
    // A neighbour answers several letters only once.
    const isNew = awaited.every(({ from }) => from !== playerId);
    if (Number.isFinite(dt) && isNew) awaited.push({ from: playerId, dt });
    return {};
  },

  GetMailBlackList: blackList,

  JoinMailBlackList(player, { blackId }) {
    const { blocked } = mailOf(player);
    demand(blackId !== player.id && person(player.world, blackId) && blocked.length < MAX_BLOCKED);
    if (!blocked.includes(blackId)) blocked.push(blackId);
    refuse(player, blackId);
    return blackList(player);
  },

  TickOutMailBlackList(player, { blackId }) {
    const state = mailOf(player);
    state.blocked = state.blocked.filter((id) => id !== blackId);
    return blackList(player);
  },
});
