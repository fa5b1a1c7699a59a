import { ChatChannel, ChatJump } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { LAST_NEIGHBOUR } from '../../accounts/Accounts';
import { lineAt } from '../chat/lineAt';
import type { Line } from '../chat/lines';
import { fittingAnswer } from '../chat/neighbours';
import { addTalk, say } from '../chat/talk';
import { momentsOf, type Person, person, type Realm } from '../people/index';
import { isThere } from '../people/lives';
import { guildTalk, halfWay, victories, welcomes } from './lines';
import { type Guild, guildOf, guildsOf, leaderOf, roomIn } from './state';

const { EChatChannelTypeGuild: Mates, EChatChannelTypeWorld: World } = ChatChannel;

/** Seconds between two lines of small talk, and between two invitations. */
const [TALK_EVERY, INVITE_EVERY] = [90, 1800];
/** Who founds a guild invites everybody a moment later. */
const FIRST_INVITATION = 3;
/** What a player says is answered so often, after so many seconds. */
const ANSWERED = 2 / 3;
const [SOON, LATEST] = [3, 14];
/** In each second the chat's first places are taken by others. */
const PLACE = 150;

/** The guild's neighbours who are there at that moment. */
const matesThere = ({ members }: Guild, dt: number): number[] =>
  members.flatMap(({ id }) => (id <= LAST_NEIGHBOUR && isThere(id, dt) ? id : []));

const anyLine = (lines: readonly Line[], luck: number) => i18n(pickAny(lines, luck)[0]);

addTalk(Mates, function* (mate, from, to) {
  const guild = guildOf(mate);
  if (!guild) return;
  for (const { place, dt, luck } of momentsOf(`guild ${guild.id}`, TALK_EVERY, from, to)) {
    const there = matesThere(guild, dt);
    // They take turns, those with even numbers and the others: nobody talks to himself.
    const speakers = there.filter((id) => id % 2 === place % 2);
    const speaker = speakers.length < there.length ? pickAny(speakers, luck) : undefined;
    // Each guild begins elsewhere.
    const content = i18n(lineAt(guildTalk, place + guild.id));
    if (speaker) yield { place, dt, from: speaker, content };
  }
});

/** A link in the chat by which others can join. What stands before it is the guild's own. */
const invitation = ({ id, name, inviteContent }: Guild) => ({
  content: `${inviteContent.replaceAll('%', '')} %s`,
  gaps: [[ChatJump.JumpModule, name, id, Feature.GuildHall]],
});

addTalk(World, function* (listener, from, to) {
  if (listener.server === undefined) return;
  const guilds = guildsOf(listener).filter((guild) => roomIn(guild) > 0);
  for (const guild of guilds) {
    const dt = guild.foundedDt + FIRST_INVITATION;
    const isNew = leaderOf(guild).id > LAST_NEIGHBOUR;
    if (isNew && dt > from && dt <= to) {
      yield { place: PLACE + (guild.id % PLACE), dt, from: leaderOf(guild).id, ...invitation(guild) };
    }
  }
  for (const { place, dt, luck } of momentsOf('invitation', INVITE_EVERY, from, to)) {
    const guild = guilds[place % guilds.length];
    const speaker = guild && (pickAny(matesThere(guild, dt), luck) ?? leaderOf(guild).id);
    if (guild && speaker) yield { place, dt, from: speaker, ...invitation(guild) };
  }
});

/** One of the guild's neighbours who is there so many seconds later. */
function mateThere({ world }: Realm, guild: Guild, later: number): Person | undefined {
  const id = pickAny(matesThere(guild, world.now + later), world.random());
  return id === undefined ? undefined : person(world, id);
}

function sayOne(realm: Realm, guild: Guild, lines: readonly Line[]): void {
  const { world } = realm;
  const later = SOON + Math.floor(world.random() * (LATEST - SOON));
  const speaker = mateThere(realm, guild, later);
  if (speaker) say(speaker, Mates, anyLine(lines, world.random()), { later });
}

export const greet = (newcomer: Person, guild: Guild): void => sayOne(newcomer, guild, welcomes);

/** Half of the boss's life is gone, or all of it. */
export function cheer(
  realm: Realm,
  guild: Guild,
  { wasHalf, hasFallen }: { readonly wasHalf: boolean; readonly hasFallen: boolean },
): void {
  const { life, maxLife } = guild.boss;
  if (hasFallen) sayOne(realm, guild, victories);
  else if (!wasHalf && life <= maxLife / 2) sayOne(realm, guild, halfWay);
}

/** One of those who are there may say something to what a player has said to his guild. */
export function answerMates(player: Person, content: string): void {
  const { world } = player;
  const guild = guildOf(player);
  if (!guild || world.random() >= ANSWERED) return;
  const later = SOON + Math.floor(world.random() * (LATEST - SOON));
  const speaker = mateThere(player, guild, later);
  if (speaker) say(speaker, Mates, fittingAnswer(world, content), { later });
}
