import { ChatChannel, ChatJump } from '#proxy/proto/ChatProto';
import { Feature } from '#proxy/proto/CommonProto';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { isNeighbour } from '../../accounts/Accounts';
import { lineAt } from '../chat/lineAt';
import { anyLine, fittingAnswer } from '../chat/neighbours';
import { addTalk, say } from '../chat/talk';
import { momentsOf, type Person, person, type Realm } from '../people/index';
import { isThere } from '../people/lives';
import { guildTalk, halfWay, victories, welcomes } from './lines';
import { type Guild, guildOf, guildsOf, leaderOf, roomIn } from './state';

const { EChatChannelTypeGuild: Mates, EChatChannelTypeWorld: World } = ChatChannel;

/** Seconds between messages of small talk, and between invitations to guilds. */
const [TALK_INTERVAL, INVITATION_INTERVAL] = [90, 1800];
/** Seconds from a guild's founding to its first invitation. */
const FIRST_INVITATION = 3;
/** Probability that a neighbour answers a player's message. */
const ANSWER_CHANCE = 2 / 3;
/** Seconds until a neighbour says something in answer. */
const [MIN_ANSWER_DELAY, MAX_ANSWER_DELAY] = [3, 14];
/** First message number of invitations by new guilds. Lower ones in the same second belong to other messages. */
const FIRST_PLACE = 150;

/** Ids of the guild's neighbours who are online at a moment. */
const matesThere = ({ members }: Guild, dt: number): number[] =>
  members.flatMap(({ id }) => (isNeighbour(id) && isThere(id, dt) ? id : []));

addTalk(Mates, function* (mate, from, to) {
  const guild = guildOf(mate);
  if (!guild) return;
  for (const { place, dt, luck } of momentsOf(`guild ${guild.id}`, TALK_INTERVAL, from, to)) {
    const there = matesThere(guild, dt);
    // Neighbours with even and odd ids take turns, so that none answers their own message.
    const speakers = there.filter((id) => id % 2 === place % 2);
    const speaker = speakers.length < there.length ? pickAny(speakers, luck) : undefined;
    // Each guild starts with a different line.
    const content = i18n(lineAt(guildTalk, place + guild.id));
    if (speaker) yield { place, dt, from: speaker, content };
  }
});

/** A chat message with a link for joining the guild, after the guild's own text. */
const invitation = ({ id, name, inviteContent }: Guild) => ({
  content: `${inviteContent.replaceAll('%', '')} %s`,
  gaps: [[ChatJump.JumpModule, name, id, Feature.GuildHall]],
});

addTalk(World, function* (listener, from, to) {
  if (listener.server === undefined) return;
  const guilds = guildsOf(listener).filter((guild) => roomIn(guild) > 0);
  for (const guild of guilds) {
    const dt = guild.foundedDt + FIRST_INVITATION;
    const isNew = !isNeighbour(leaderOf(guild).id);
    if (isNew && dt > from && dt <= to) {
      yield {
        place: FIRST_PLACE + (guild.id % FIRST_PLACE),
        dt,
        from: leaderOf(guild).id,
        ...invitation(guild),
      };
    }
  }
  for (const { place, dt, luck } of momentsOf('invitation', INVITATION_INTERVAL, from, to)) {
    const guild = guilds[place % guilds.length];
    const speaker = guild && (pickAny(matesThere(guild, dt), luck) ?? leaderOf(guild).id);
    if (guild && speaker) yield { place, dt, from: speaker, ...invitation(guild) };
  }
});

/** Lets one of the guild's neighbours say something after a few seconds. */
function answer({ world }: Realm, guild: Guild, content: string): void {
  const later = MIN_ANSWER_DELAY + Math.floor(world.random() * (MAX_ANSWER_DELAY - MIN_ANSWER_DELAY));
  const id = pickAny(matesThere(guild, world.now + later), world.random());
  const speaker = id === undefined ? undefined : person(world, id);
  if (speaker) say(speaker, Mates, content, { later });
}

export const greet = (newcomer: Person, guild: Guild): void =>
  answer(newcomer, guild, anyLine(newcomer.world, welcomes));

/** Lets a neighbour comment on the boss's defeat, or on the loss of half its life. */
export function cheer(
  realm: Realm,
  guild: Guild,
  { wasHalf, hasFallen }: { readonly wasHalf: boolean; readonly hasFallen: boolean },
): void {
  const { life, maxLife } = guild.boss;
  if (hasFallen) answer(realm, guild, anyLine(realm.world, victories));
  else if (!wasHalf && life <= maxLife / 2) answer(realm, guild, anyLine(realm.world, halfWay));
}

/** Lets a neighbour answer a player's message in the guild chat, with some probability. */
export function answerMates(player: Person, content: string): void {
  const { world } = player;
  const guild = guildOf(player);
  if (guild && world.random() < ANSWER_CHANCE) answer(player, guild, fittingAnswer(world, content));
}
