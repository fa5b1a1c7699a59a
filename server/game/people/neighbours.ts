import { ChampionLO } from '#config/table/dungeons';
import { EquipLO } from '#config/table/gear';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { NameLO, SummonerDermaLO } from '#config/table/player';
import { arenaScore } from '#rules/arena/points';
import { pieceSectionCap } from '#rules/growth/equipment';
import { nextStar } from '#rules/growth/heroStars';
import { remember } from '#rules/growth/remember';
import { starsBy, TOP_LEVEL } from '#rules/growth/stageStrength';
import type { Role } from '../../accounts/Account';
import { gameServers } from '../../channel';
import { heroInfo, type OwnHero } from '../heroRules';
import { habitsOf, lastStage } from './lives';
import { luckOf } from './luck';

/** So many live on each game server: 1 to 1000 on the first, and so on. */
export const NEIGHBOURS = 1000;

const TEAM = 5;
const LEVELS_A_STAGE = 2 / 3;
const LEVELS_A_SECTION = 10;
const GEAR_LEVELS_A_STAGE = 0.45;
const DAY = 24 * 60 * 60;
/** How much a day adds to the square of the stage of the most eager. */
const GROWTH = 1800;

/** The game server that he lives on. */
export const homeOf = (id: number): number => Math.ceil(id / NEIGHBOURS);

const isLatin = (word: string) => /^[\x20-\x7e]+$/.test(word);
/** English words stand apart. */
const joined = (words: readonly (string | number)[]) =>
  words.filter((word) => word !== '').join(isLatin(String(words[0])) ? ' ' : '');

/**
 * Words that the game's random names are made of, in forms that no random name has: newcomers are never told that a name
 * which they were offered is taken.
 */
export function neighbourName(id: number): string {
  const words = NameLO.store.getValues();
  const { length } = words;
  if (!length) return '';
  const form = id % 3;
  // Those who stand side by side in a list share no word.
  const place = Math.floor((id - 1) / 3) + form * 11;
  const round = Math.floor(place / length);
  const others = Math.max(1, length - 1);
  const { adjective, noun } = words[place % length];
  const other = words[(place + 1 + (round % others)) % length].noun;
  if (form === 0) return joined([noun, 2 + ((round * 31 + place * 7) % 997)]);
  if (form === 1) return joined([adjective, other, 2 + ((place * 37) % 97)]);
  return joined([noun, other, Math.floor(round / others) || '']);
}

/** Spaces and capitals make no other name. */
const plain = (name: string) => name.replace(/\s/g, '').toLowerCase();

const allNames = remember((_words: typeof NameLO.store) => {
  const ids = Array.from({ length: gameServers.length * NEIGHBOURS }, (_, i) => i + 1);
  return new Set(ids.map((id) => plain(neighbourName(id))));
});

/** Whether somebody whom the server plays is called so. */
export const isNeighboursName = (name: string): boolean => allNames(NameLO.store).has(plain(name));

/** Few have come far when the world begins, and many have just begun, so that each stage brings newcomers past some. */
function firstStage(id: number): number {
  const share = 1 - ((id - 1) % NEIGHBOURS) / NEIGHBOURS;
  return Math.max(1, Math.round(lastStage() * share ** 2));
}

/** How far he has come so many seconds after the world began. */
export function stageOf(id: number, seconds: number): number {
  const { zeal, short } = habitsOf(id);
  const first = firstStage(id);
  const grown = GROWTH * zeal ** 5 * Math.max(0, seconds / DAY);
  return Math.min(Math.max(first, lastStage() - short), Math.floor(Math.sqrt(first ** 2 + grown)));
}

const knownHeroes = remember((heroes: typeof HeroLO.store) =>
  heroes.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1),
);

/** The code of a hero who has got so many stars more. */
const withStars = (code: number, stars: number): number =>
  stars ? withStars(nextStar(code)?.code ?? code, stars - 1) : code;

/** The same heroes each time, as strong as those of a player who passes this stage. */
function heroesOf(id: number, stage: number): OwnHero[] {
  const known = knownHeroes(HeroLO.store);
  const [level, section] = [Math.min(TOP_LEVEL, stage), Math.floor(stage / LEVELS_A_SECTION)];
  return Array.from({ length: Math.min(TEAM, known.length) }, (_, i) => {
    const code = withStars(known[(id * 7 + i * 13) % known.length].code, starsBy(stage));
    return { uuid: `${id}_${i + 1}`, code, level, section, pos: i + 1 };
  });
}

const piecesByLevel = remember((_gear: typeof EquipLO.store) => new Map<number, Piece[]>());
type Piece = Readonly<Record<'level' | 'section', number>>;

function piecesAt(level: number): readonly Piece[] {
  const known = piecesByLevel(EquipLO.store);
  const pieces =
    known.get(level) ??
    EquipLO.store.getValues().map(({ code }) => {
      let section = 1;
      while (pieceSectionCap(code, section) < level && pieceSectionCap(code, section + 1)) section++;
      return { level, section };
    });
  known.set(level, pieces);
  return pieces;
}

/** They strengthen their gear as they go, though not as eagerly as players do. */
function gearOf(heroes: readonly OwnHero[], stage: number) {
  const pieces = piecesAt(Math.max(1, Math.round(GEAR_LEVELS_A_STAGE * stage)));
  return { grown: Object.fromEntries(heroes.map(({ uuid }) => [uuid, pieces])) };
}

/** The next floor of the tower: some like to climb, and others prefer the road. */
const nextFloor = (id: number, stage: number): number =>
  Math.max(
    1,
    Math.min(ChampionLO.store.length + 1, Math.floor((0.84 + 0.18 * luckOf('tower', id)) * stage) - 7),
  );

/** Whoever meets them shall know them apart. */
function skinOf(id: number): number {
  const skins = SummonerDermaLO.store.getKeys();
  return skins[id % skins.length] ?? 0;
}

/** What an account would hold of him. Most is made only when somebody looks at it, as there are a thousand of them. */
export class NeighbourRole implements Role {
  readonly isNamed = true;
  readonly frame = '';
  private called: string | undefined;
  private strength: number | undefined;
  private made: Record<string, object> | undefined;

  constructor(
    readonly id: number,
    readonly createDt: number,
    /** When his last visit has begun. */
    readonly visit: number,
    public seenDt: number,
  ) {}

  get name(): string {
    this.called ??= neighbourName(this.id);
    return this.called;
  }

  get level(): number {
    return Math.ceil(this.stage * LEVELS_A_STAGE);
  }

  get stage(): number {
    return stageOf(this.id, this.visit - this.createDt);
  }

  get heroes(): OwnHero[] {
    return (this.parts.Hero as { heroes: OwnHero[] }).heroes;
  }

  get fightCap(): number {
    this.strength ??= this.heroes.reduce(
      (sum, hero) => sum + Number(heroInfo({ role: this }, hero).fightCap),
      0,
    );
    return this.strength;
  }

  get avatar(): string {
    return AvatarLO.get(HeroLO.get(this.heroes[0]?.code)?.avatarCode ?? 0)?.avatar2 ?? '';
  }

  get parts(): Record<string, object> {
    if (this.made) return this.made;
    const { id, stage } = this;
    const heroes = heroesOf(id, stage);
    this.made = {
      Hero: { heroes, hasBegun: true },
      Equip: gearOf(heroes, stage),
      Summoner: { level: Math.min(TOP_LEVEL, stage) },
      SummonerDerma: { worn: skinOf(id) },
      HangUpSystem: { section: stage, record: stage },
      Champion: { id: nextFloor(id, stage) },
      // Some come before it opens for players, so that newcomers find weaker ones, too.
      SeasonArena: { start: arenaScore(stage + luckOf('arena', id)) },
    };
    return this.made;
  }
}
