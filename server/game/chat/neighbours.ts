import { HeroLO } from '#config/table/heroes';
import { BroadcastType, ChatChannel, ChatJump } from '#proxy/proto/ChatProto';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { answersAt, momentsOf, type Person, person, somebodyThere } from '../people/index';
import { luckOf } from '../people/luck';
import { own as towerOf } from '../tower/state';
import type { World } from '../World';
import { lineAt } from './lineAt';
import { answers, greetings, type Line, replies, smallTalk } from './lines';
import { addTalk, named, say, thing, willAnswer } from './talk';

/** Seconds between two lines of small talk, and between two pieces of news. */
const [TALK_EVERY, NEWS_EVERY] = [90, 900];
/** What a player says to all is answered so often, after so many seconds. */
const ANSWERED = 2 / 3;
const [SOON, LATEST] = [3, 9];
const CLIMBERS = 20;

const everywhere = (world: World) => ({ world, server: undefined });

/** A hero that all want to have. */
function wantedHero(luck: number): number | undefined {
  const best = HeroLO.store.getValues().filter(({ isShow, initStar, color }) => {
    return isShow && initStar === 1 && color >= ColorType.EColorTypeRed;
  });
  return pickAny(best, luck)?.code;
}

addTalk(ChatChannel.EChatChannelTypeWorld, function* ({ world }, from, to) {
  for (const { place, dt, luck } of momentsOf('talk', TALK_EVERY, from, to)) {
    const content = i18n(lineAt(smallTalk, place));
    const hero = content.includes('%s') ? wantedHero(luck) : undefined;
    const speaker = somebodyThere(everywhere(world), dt, luck).role.id;
    const gaps = hero ? [[ChatJump.ShowInfo, '', hero, EntityType.EEntityTypeHero]] : [];
    yield { place, dt, from: speaker, content, gaps };
  }
});

/** Who sets a record in the tower: of some who are there the one who has come highest. */
function climberThere(world: World, place: number, dt: number): Person {
  const there = Array.from({ length: CLIMBERS }, (_, i) =>
    somebodyThere(everywhere(world), dt, luckOf('climber', place, i)),
  );
  return there.reduce((best, each) => (towerOf(each).id > towerOf(best).id ? each : best));
}

addTalk(ChatChannel.EChatChannelTypeWorld, function* ({ world }, from, to) {
  for (const { place, dt, luck } of momentsOf('news', NEWS_EVERY, from, to)) {
    const hero = wantedHero(luck);
    if (place % 3 === 0) {
      const climber = climberThere(world, place, dt);
      yield { place, dt, news: BroadcastType.ChallengeChampion, gaps: [named(climber), []] };
    } else if (hero) {
      const lucky = somebodyThere(everywhere(world), dt, luck);
      yield { place, dt, news: BroadcastType.HighGashaponFiveHero, gaps: [named(lucky), thing(hero)] };
    }
  }
});

/** Somebody who is there may say something to what a player has said to all. */
export function answerAll(player: Person, content: string): void {
  const { world } = player;
  if (world.random() >= ANSWERED) return;
  const later = SOON + Math.floor(world.random() * (LATEST - SOON));
  const speaker = somebodyThere(everywhere(world), world.now + later, world.random());
  say(speaker, ChatChannel.EChatChannelTypeWorld, fittingAnswer(world, content), { later });
}

/** A neighbour to whom a player talks in private answers once he is there, however much he finds. */
export function answerPrivately(player: Person, to: number, content: string): void {
  const { world } = player;
  const other = person(world, to);
  if (!other || !Number.isFinite(answersAt(other, world.now)) || willAnswer(other, player)) return;
  const later = answersAt(other, world.now) - world.now;
  const answer = fittingAnswer(world, content);
  say(other, ChatChannel.EChatChannelTypePrivate, answer, { to: player.role.id, later });
}

/** What one would say to that. */
export function fittingAnswer(world: World, content: string): string {
  const isQuestion = /[?？吗呢]\s*$/.test(content);
  const isGreeting = /你好|大家好|哈喽|嗨|早上好|晚上好|\b(hi|hello|hey)\b/i.test(content);
  const kind: readonly Line[] = isQuestion ? answers : isGreeting ? greetings : replies;
  return i18n(pickAny(kind, world.random())[0]);
}
