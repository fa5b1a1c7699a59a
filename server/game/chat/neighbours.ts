import { HeroLO } from '#config/table/heroes';
import { BroadcastType, ChatChannel, ChatJump } from '#proxy/proto/ChatProto';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { isNeighbour } from '../../accounts/Accounts';
import { answersAt, everywhere, momentsOf, neighbourOnlineAt, type Person, person } from '../people/index';
import { luckOf } from '../people/luck';
import { towerOf } from '../tower/state';
import type { World } from '../World';
import { lineAt } from './lineAt';
import { answers, greetings, type Line, replies, smallTalk } from './lines';
import { addTalk, named, say, thing, willAnswer } from './talk';

/** Seconds between messages of small talk, and between announcements. */
const [TALK_INTERVAL, NEWS_INTERVAL] = [90, 900];
/** Probability that a neighbour answers a message in the world chat. */
const ANSWER_CHANCE = 2 / 3;
/** Seconds until such an answer. */
const [MIN_ANSWER_DELAY, MAX_ANSWER_DELAY] = [3, 9];
/** Number of neighbours among whom the best climber is announced. */
const CLIMBERS = 20;

/** A random hero of the highest colours. */
function wantedHero(luck: number): number | undefined {
  const best = HeroLO.store.getValues().filter(({ isShow, initStar, color }) => {
    return isShow && initStar === 1 && color >= ColorType.EColorTypeRed;
  });
  return pickAny(best, luck)?.code;
}

addTalk(ChatChannel.EChatChannelTypeWorld, function* ({ world }, from, to) {
  for (const { place, dt, luck } of momentsOf('talk', TALK_INTERVAL, from, to)) {
    const content = i18n(lineAt(smallTalk, place));
    const hero = content.includes('%s') ? wantedHero(luck) : undefined;
    const speaker = neighbourOnlineAt(everywhere(world), dt, luck).role.id;
    const gaps = hero ? [[ChatJump.ShowInfo, '', hero, EntityType.EEntityTypeHero]] : [];
    yield { place, dt, from: speaker, content, gaps };
  }
});

/** The best climber of the tower among some neighbours who are online at this moment. */
function climberThere(world: World, place: number, dt: number): Person {
  const there = Array.from({ length: CLIMBERS }, (_, i) =>
    neighbourOnlineAt(everywhere(world), dt, luckOf('climber', place, i)),
  );
  return there.reduce((best, each) => (towerOf(each).id > towerOf(best).id ? each : best));
}

addTalk(ChatChannel.EChatChannelTypeWorld, function* ({ world }, from, to) {
  for (const { place, dt, luck } of momentsOf('news', NEWS_INTERVAL, from, to)) {
    const hero = wantedHero(luck);
    if (place % 3 === 0) {
      const climber = climberThere(world, place, dt);
      yield { place, dt, news: BroadcastType.ChallengeChampion, gaps: [named(climber), []] };
    } else if (hero) {
      const lucky = neighbourOnlineAt(everywhere(world), dt, luck);
      yield { place, dt, news: BroadcastType.HighGashaponFiveHero, gaps: [named(lucky), thing(hero)] };
    }
  }
});

/** Lets a neighbour answer a player's message in the world chat, with some probability. */
export function answerAll(player: Person, content: string): void {
  const { world } = player;
  if (world.random() >= ANSWER_CHANCE) return;
  const later = MIN_ANSWER_DELAY + Math.floor(world.random() * (MAX_ANSWER_DELAY - MIN_ANSWER_DELAY));
  const speaker = neighbourOnlineAt(everywhere(world), world.now + later, world.random());
  say(speaker, ChatChannel.EChatChannelTypeWorld, fittingAnswer(world, content), { later });
}

/** Lets a neighbour answer a private message once online. Messages until then get one answer together. */
export function answerPrivately(player: Person, to: number, content: string): void {
  const { world } = player;
  const other = person(world, to);
  if (!other || !isNeighbour(to) || willAnswer(other, player)) return;
  const later = answersAt(other, world.now) - world.now;
  const answer = fittingAnswer(world, content);
  say(other, ChatChannel.EChatChannelTypePrivate, answer, { to: player.role.id, later });
}

/** A random answer that fits a question, a greeting or any other message. */
export function fittingAnswer(world: World, content: string): string {
  const isQuestion = /[?？吗呢]\s*$/.test(content);
  const isGreeting = /你好|大家好|哈喽|嗨|早上好|晚上好|\b(hi|hello|hey)\b/i.test(content);
  return anyLine(world, isQuestion ? answers : isGreeting ? greetings : replies);
}

export const anyLine = (world: World, lines: readonly Line[]): string =>
  i18n(pickAny(lines, world.random())[0]);
