import { ChampionLO } from '#config/table/dungeons';
import { EquipLO } from '#config/table/gear';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { NameLO, SummonerDermaLO } from '#config/table/player';
import { arenaScore } from '#rules/arena/points';
import { pieceSectionCap } from '#rules/growth/equipment';
import { nextStar } from '#rules/growth/heroStars';
import { remember } from '#rules/growth/remember';
import { LEVELS_PER_SECTION, starsBy, TOP_LEVEL } from '#rules/growth/stageStrength';
import { TEAM_SIZE } from '#rules/growth/teams';
import type { Role } from '../../accounts/Account';
import { gameServers } from '../../channel';
import { DAY } from '../days';
import { heroInfo, type OwnHero, powerOf } from '../heroes/hero';
import { habitsOf, lastStage } from './lives';
import { luckOf } from './luck';

/** Number of neighbours on each game server. The first server's have the ids 1 to 1000, and so on. */
export const NEIGHBOURS = 1000;

const LEVELS_PER_STAGE = 2 / 3;
const GEAR_LEVELS_PER_STAGE = 0.45;
/** Daily growth of the square of the stage, for the most eager neighbour. */
const DAILY_GROWTH = 1800;

/** The game server of a neighbour. */
export const homeOf = (id: number): number => Math.ceil(id / NEIGHBOURS);

const isLatin = (word: string) => /^[\x20-\x7e]+$/.test(word);
/** Joins words into a name, with spaces if they are English. */
const joined = (words: readonly (string | number)[]) =>
  words.filter((word) => word !== '').join(isLatin(String(words[0])) ? ' ' : '');

/**
 * A neighbour's name. It uses the words of the game's random names in combinations that these never have, so that no
 * name offered to a new player is taken.
 */
function neighbourName(id: number): string {
  const words = NameLO.store.getValues();
  const { length } = words;
  if (!length) return '';
  const form = id % 3;
  // Neighbours with successive ids share no word, as they often stand side by side in lists.
  const place = Math.floor((id - 1) / 3) + form * 11;
  const round = Math.floor(place / length);
  const others = Math.max(1, length - 1);
  const { adjective, noun } = words[place % length];
  const other = words[(place + 1 + (round % others)) % length].noun;
  if (form === 0) return joined([noun, 2 + ((round * 31 + place * 7) % 997)]);
  if (form === 1) return joined([adjective, other, 2 + ((place * 37) % 97)]);
  return joined([noun, other, Math.floor(round / others) || '']);
}

/** Name without spaces and capitals, for comparisons. */
const plain = (name: string) => name.replace(/\s/g, '').toLowerCase();

const allNames = remember((_words: typeof NameLO.store) => {
  const ids = Array.from({ length: gameServers.length * NEIGHBOURS }, (_, i) => i + 1);
  return new Set(ids.map((id) => plain(neighbourName(id))));
});

/** Whether a neighbour has this name. */
export const isNeighboursName = (name: string): boolean => allNames(NameLO.store).has(plain(name));

/** A neighbour's stage at the start of the world. Most are low, so that a new player overtakes some with each stage. */
function firstStage(id: number): number {
  const share = 1 - ((id - 1) % NEIGHBOURS) / NEIGHBOURS;
  return Math.max(1, Math.round(lastStage() * share ** 2));
}

/** A neighbour's stage, `seconds` after the world began. */
export function stageOf(id: number, seconds: number): number {
  const { zeal, short } = habitsOf(id);
  const first = firstStage(id);
  const grown = DAILY_GROWTH * zeal ** 5 * Math.max(0, seconds / DAY);
  return Math.min(Math.max(first, lastStage() - short), Math.floor(Math.sqrt(first ** 2 + grown)));
}

const knownHeroes = remember((heroes: typeof HeroLO.store) =>
  heroes.getValues().filter(({ isShow, initStar }) => isShow && initStar === 1),
);

/** The code of a hero with `stars` more stars. */
const withStars = (code: number, stars: number): number =>
  stars ? withStars(nextStar(code)?.code ?? code, stars - 1) : code;

/** A neighbour's heroes: always the same ones, as strong as those of a player who passes this stage. */
function heroesOf(id: number, stage: number): OwnHero[] {
  const known = knownHeroes(HeroLO.store);
  const [level, section] = [Math.min(TOP_LEVEL, stage), Math.floor(stage / LEVELS_PER_SECTION)];
  return Array.from({ length: Math.min(TEAM_SIZE, known.length) }, (_, i) => {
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

/** Gear of a neighbour's heroes. Its level grows with the stage, a little more slowly than players' gear. */
function gearOf(heroes: readonly OwnHero[], stage: number) {
  const pieces = piecesAt(Math.max(1, Math.round(GEAR_LEVELS_PER_STAGE * stage)));
  return { grown: Object.fromEntries(heroes.map(({ uuid }) => [uuid, pieces])) };
}

/** A neighbour's next floor in the tower. It follows the stage, with some variation. */
const nextFloor = (id: number, stage: number): number =>
  Math.max(
    1,
    Math.min(ChampionLO.store.length + 1, Math.floor((0.84 + 0.18 * luckOf('tower', id)) * stage) - 7),
  );

/** A neighbour's appearance, which differs between neighbouring ids. */
function skinOf(id: number): number {
  const skins = SummonerDermaLO.store.getKeys();
  return skins[id % skins.length] ?? 0;
}

/** A neighbour's role, like that of an account. Most of it is created on first access, as there are thousands. */
export class NeighbourRole implements Role {
  readonly isNamed = true;
  readonly frame = '';
  private cachedName: string | undefined;
  private cachedFightCap: number | undefined;
  private cachedParts: Record<string, object> | undefined;

  constructor(
    readonly id: number,
    readonly createDt: number,
    /** Start of the last visit. The neighbour's progress is that of this moment. */
    readonly visit: number,
    public seenDt: number,
  ) {}

  get name(): string {
    this.cachedName ??= neighbourName(this.id);
    return this.cachedName;
  }

  get level(): number {
    return Math.ceil(this.stage * LEVELS_PER_STAGE);
  }

  get stage(): number {
    return stageOf(this.id, this.visit - this.createDt);
  }

  get heroes(): OwnHero[] {
    return (this.parts.Hero as { heroes: OwnHero[] }).heroes;
  }

  get fightCap(): number {
    this.cachedFightCap ??= powerOf(this.heroes.map((hero) => heroInfo({ role: this }, hero)));
    return this.cachedFightCap;
  }

  get avatar(): string {
    return AvatarLO.get(HeroLO.get(this.heroes[0]?.code)?.avatarCode ?? 0)?.avatar2 ?? '';
  }

  get parts(): Record<string, object> {
    if (this.cachedParts) return this.cachedParts;
    const { id, stage } = this;
    const heroes = heroesOf(id, stage);
    this.cachedParts = {
      Hero: { heroes, hasBegun: true },
      Equip: gearOf(heroes, stage),
      Summoner: { level: Math.min(TOP_LEVEL, stage) },
      SummonerDerma: { worn: skinOf(id) },
      HangUpSystem: { section: stage, record: stage },
      Champion: { id: nextFloor(id, stage) },
      // Also for stages at which it isn't open for players, so that a player who enters finds weaker opponents, too.
      SeasonArena: { start: arenaScore(stage + luckOf('arena', id)) },
    };
    return this.cachedParts;
  }
}
