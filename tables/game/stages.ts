import type { Triple } from '#config/column/columns';
import { CreepLO } from '#config/table/CreepLO';
import { HangUpChapterLO, HangUpCreepLO, HangUpLO, HangUpTurretLO } from '#config/table/hangUp';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { Attr } from '#proxy/proto/BattleProto';
import { ColorType } from '#proxy/proto/CommonProto';
import { Profession, Race } from '#proxy/proto/HeroProto';
import { chapterOf, landOf, STAGES_PER_CHAPTER } from '#rules/growth/chapters';
import { creepAt } from '#rules/growth/stageStrength';
import { blank, rows } from '../format/TableContent';
import { diamonds, heroCode, Item, item } from './codes';
import { attributes, builds, growth, range, round } from './curves';
import { runesAt } from './gear';
import { incomeOf } from './income';
import { artifactPrizes } from './magicals';
import { passivesOf } from './passives';
import { say } from './say';
import { normalSkillOf, skillOf, TAP_SKILL } from './skills';
import { toyPrizes } from './toys';

export const STAGES = 360;
/** Rounds after which a fight is lost. */
const MAX_ROUNDS = { wave: 15, boss: 15 };

/** The enemies of the adventure, which never join the player. */
const enemies: readonly (readonly [
  model: string,
  name: string,
  english: string,
  race: Race,
  profession: Profession,
])[] = [
  ['mushroom', '蹦蹦菇', 'Hopcap', Race.Soil, Profession.Warrior],
  ['snail', '慢吞蜗牛', 'Slow Snail', Race.Water, Profession.Enchanter],
  ['bat', '夜啼蝠', 'Night Bat', Race.Wind, Profession.Assassinator],
  ['beetle', '硬壳虫', 'Hardback', Race.Soil, Profession.Enchanter],
  ['spider', '织网蛛', 'Webspinner', Race.Wind, Profession.Shooter],
  ['rat', '偷粮鼠', 'Grain Thief', Race.Soil, Profession.Assassinator],
  ['ghost', '迷路幽灵', 'Lost Ghost', Race.Water, Profession.Pastor],
  ['scorpion', '赤尾蝎', 'Redtail', Race.Fire, Profession.Shooter],
  ['crab', '横行蟹', 'Sidestepper', Race.Water, Profession.Warrior],
  ['snake', '草丛蛇', 'Grass Snake', Race.Wind, Profession.Assassinator],
  ['jack-o-lantern', '南瓜灯怪', 'Lantern Head', Race.Fire, Profession.Pastor],
  ['cactus', '刺球', 'Prickles', Race.Soil, Profession.Shooter],
  ['lizard', '火鳞蜥', 'Fire Lizard', Race.Fire, Profession.Warrior],
  ['blowfish', '鼓气鱼', 'Puffer', Race.Water, Profession.Enchanter],
  ['skull', '骨头兵', 'Bone Soldier', Race.Fire, Profession.Warrior],
  ['alien-monster', '像素怪', 'Pixel Imp', Race.Wind, Profession.Pastor],
  ['skunk', '臭臭鼬', 'Stinky', Race.Wind, Profession.Assistor],
  ['water-buffalo', '泥潭水牛', 'Mudhorn', Race.Water, Profession.Warrior],
  ['goblin', '大鼻哥布林', 'Bignose', Race.Soil, Profession.Warrior],
  ['ogre', '红脸食人魔', 'Redface', Race.Fire, Profession.Warrior],
  ['troll', '桥下巨怪', 'Bridge Troll', Race.Water, Profession.Enchanter],
  ['moai', '石像守卫', 'Stone Guard', Race.Soil, Profession.Enchanter],
  ['angry-face-with-horns', '小魔头', 'Little Fiend', Race.Fire, Profession.Pastor],
  ['clown-face', '疯帽小丑', 'Mad Jester', Race.Wind, Profession.Assassinator],
];
/** Number of bosses, which are the last of the enemies. They lead the chapters. */
const BOSSES = 6;

/** The element that each race fears. Heroes of that element do a quarter more damage. */
export const fears: Partial<Record<Race, string>> = {
  [Race.Fire]: say('怕水', 'Fears water'),
  [Race.Wind]: say('怕火', 'Fears fire'),
  [Race.Soil]: say('怕风', 'Fears wind'),
  [Race.Water]: say('怕土', 'Fears earth'),
};

const FIRST_ENEMY = 801;
const STAR = 1;
const ranks = enemies.map(([, , , , profession], place) => ({
  hero: heroCode(FIRST_ENEMY + place, STAR),
  isBoss: place >= enemies.length - BOSSES,
  isInFront: profession === Profession.Warrior || profession === Profession.Enchanter,
}));
const heroesOf = (list: typeof ranks) => list.map(({ hero }) => hero);
/** Hero codes of the enemies in all modes: bosses, front row and back row. */
export const bosses = heroesOf(ranks.filter(({ isBoss }) => isBoss));
export const front = heroesOf(ranks.filter(({ isBoss, isInFront }) => !isBoss && isInFront));
export const back = heroesOf(ranks.filter(({ isBoss, isInFront }) => !isBoss && !isInFront));

// --- what guards the end of a stage ---

/** Values of `AvatarLO.type`, by which a battle knows how a guard falls. */
enum Guard {
  Tower = 1,
  Crystal = 2,
}
const guards = [
  { kind: 901, type: Guard.Tower, model: 'castle', name: say('水晶塔', 'Crystal Tower'), drops: 0 },
  {
    kind: 902,
    type: Guard.Crystal,
    model: 'gem_stone',
    name: say('水晶', 'Crystals'),
    drops: Item.GreenCrystal,
  },
];

/** Factors on the attributes of enemies without a profession of their own, and of guards. */
const soldier = { life: 1, attack: 1, defence: 1, speed: 1, anger: 50 };
const guardBuild = { life: 2.4, attack: 0.6, defence: 1.2, speed: 0.8, anger: 0 };
const sizes = { enemy: 22, guard: 30 };

const figures = [
  ...enemies.map(([model, name, english, race, profession], place) => ({
    kind: FIRST_ENEMY + place,
    model: model.replaceAll('-', '_'),
    name: say(name, english),
    race,
    profession,
    build: builds[profession] ?? soldier,
    size: sizes.enemy,
    type: 0,
    drops: 0,
    desc: place >= enemies.length - BOSSES ? (fears[race] ?? '') : '',
  })),
  ...guards.map((guard) => ({
    ...guard,
    race: Race.None,
    profession: Profession.Enchanter,
    build: guardBuild,
    size: sizes.guard,
    desc: '',
  })),
];

/** A fighter whom players only meet as an enemy. */
export type Figure = (typeof figures)[number];

export function fighterOf({ kind, model, race, profession, build }: Figure) {
  const [posSkill1] = passivesOf(kind);
  return {
    ...blank(HeroLO),
    code: heroCode(kind, STAR),
    subType: kind,
    race,
    profession,
    initStar: STAR,
    maxLevel: STAGES,
    baseAttr: attributes(1, build),
    upAttr: growth(1, build),
    normalSkill: normalSkillOf(profession),
    actSkill: race === Race.None ? 0 : skillOf(model, race, profession, 1),
    posSkill1: race === Race.None ? 0 : posSkill1,
    initEnergy: build.anger,
    maxEnergy: 200,
    color: ColorType.EColorTypeWhite,
    quality: ColorType.EColorTypeWhite,
    avatarCode: kind,
  };
}

export const looksOf = ({ kind, name, model, size, type, drops, desc }: Figure) => ({
  ...blank(AvatarLO),
  code: kind,
  name,
  desc,
  avatar: model,
  avatar2: model,
  avatar3: model,
  avatarFull: model,
  model,
  size,
  type,
  subtype: drops,
});

/** The picture of one of these enemies. */
export const pictureOf = (hero: number): string =>
  figures.find(({ kind }) => heroCode(kind, STAR) === hero)?.model ?? '';

// --- stages ---

const leadsChapter = (stage: number) => stage % STAGES_PER_CHAPTER === 0;
/** The stage of the first boss, who comes early and is easy to beat. */
const FIRST_BOSS = 5;
const isBossStage = (stage: number) => stage === FIRST_BOSS || leadsChapter(stage);
/** Waves before the tower; the first two stages have nothing else. */
const WAVES = 3;
const roundsOf = (stage: number) => (isBossStage(stage) ? 1 : stage <= 2 ? WAVES : WAVES + 2);
const roundCode = (stage: number, round: number) => stage * 10 + round;

enum Role {
  Wave = 0,
  Boss = 1,
  Helper = 2,
  Guard = 3,
}
/** Factors on the life and the attack of an enemy by its role. */
const strength: Record<Role, { life: number; attack: number }> = {
  [Role.Wave]: { life: 0.34, attack: 1 },
  [Role.Boss]: { life: 3, attack: 1.25 },
  [Role.Helper]: { life: 0.34, attack: 1 },
  [Role.Guard]: { life: 0.6, attack: 0.5 },
};

/** The stage at which enemies have their top level. */
const TOP_LEVEL_STAGE = 300;

/** Factor on the strength of all enemies of a stage. */
function strengthFactor(stage: number): number {
  // There each stage takes days already.
  if (stage > TOP_LEVEL_STAGE && !isBossStage(stage)) return 1;
  // After a boss come some quick stages, and the last before the next are the hardest.
  if (!isBossStage(stage)) return 1 + (0.1 * ((stage - 1) % STAGES_PER_CHAPTER)) / 8;
  // Later bosses are a little weaker, or they alone would stop players for days.
  return 0.88 * Math.min(1, 0.85 + stage / 200) * (1 - Math.max(0, stage - 60) / 900);
}

/** Factor by which enemies grow after they have reached their top level. */
const lateGrowth = (stage: number) => 1.004 ** Math.max(0, stage - TOP_LEVEL_STAGE);

const creepCode = (stage: number, round: number, place: number) => roundCode(stage, round) * 10 + place;

/** Who fights in a round, from the front to the back. */
function lineUp(stage: number, round: number): { place: number; hero: number; role: Role }[] {
  const chapter = chapterOf(stage);
  // Each chapter brings some new enemies and keeps some of the last.
  const inFront = (step: number) => front[(chapter + step) % front.length];
  const behind = (step: number) => back[(chapter * 2 + step) % back.length];
  if (isBossStage(stage)) {
    const boss = bosses[stage === FIRST_BOSS ? 0 : chapter % bosses.length];
    // Place 3 is empty: the boss would hide a helper right behind it.
    return [
      { place: 1, hero: boss, role: Role.Boss },
      { place: 2, hero: behind(0), role: Role.Helper },
      { place: 4, hero: behind(1), role: Role.Helper },
    ];
  }
  if (round > WAVES) {
    const [tower, crystal] = guards;
    const guard = heroCode(round === roundsOf(stage) ? crystal.kind : tower.kind, STAR);
    return [{ place: 1, hero: guard, role: Role.Guard }];
  }
  // The rounds of each stage bring the same fighters in another order: none is much harder than its neighbours.
  const turn = stage + round;
  const wave = [inFront(round % 2), behind(turn % 3), behind((turn + 1) % 3), inFront((round + 1) % 2)];
  const count = stage < 3 ? 2 : 3 + (round % 2);
  return wave.slice(0, count).map((hero, i) => ({ place: i + 1, hero, role: Role.Wave }));
}

const stages = range(1, STAGES);
const rounds = stages.flatMap((stage) =>
  range(1, roundsOf(stage)).map((round) => ({ stage, round, fighters: lineUp(stage, round) })),
);

const creeps = rounds.flatMap(({ stage, round, fighters }) =>
  fighters.map(({ place, hero, role }) => ({
    code: creepCode(stage, round, place),
    heroId: hero,
    ...creepAt(
      stage,
      strength[role].life * strengthFactor(stage) * lateGrowth(stage),
      strength[role].attack * strengthFactor(stage) * lateGrowth(stage),
    ),
  })),
);

const groups = rounds.map(({ stage, round, fighters }) => {
  const slot = (place: number): [creep: number, isBoss?: number] | '' => {
    const fighter = fighters.find((each) => each.place === place);
    if (!fighter) return '';
    const code = creepCode(stage, round, place);
    return fighter.role === Role.Boss ? [code, 1] : [code];
  };
  return {
    code: roundCode(stage, round),
    battleRound: isBossStage(stage) ? MAX_ROUNDS.boss : MAX_ROUNDS.wave,
    creep1: slot(1),
    creep2: slot(2),
    creep3: slot(3),
    creep4: slot(4),
    creep5: slot(5),
  };
});

// --- the cups of some stages, and what each stage gives ---

const isRewardStage = (stage: number) => stage === 3 || stage === 6 || stage % 5 === 0;
const nextRewardStage = (stage: number) =>
  range(stage + 1, 5).find((next) => next <= STAGES && isRewardStage(next)) ?? 0;

/** Content of the cups besides diamonds: the first stage, the number of stages from one to the next, and the things. */
const prizes: readonly (readonly [
  from: number,
  step: number,
  prize: (stage: number) => readonly Triple[],
])[] = [
  [10, 10, () => [item(Item.SummonTicket, 2)]],
  [5, 5, () => [item(Item.BlueCrystal, 1)]],
  // Later turns of the handbook ask for more pages.
  [30, 5, (stage) => [item(Item.PurpleCrystal, 1), item(Item.BookPage, 2 + Math.floor(stage / 50))]],
  [80, 10, () => [item(Item.OrangeCrystal, 1)]],
  [160, 20, () => [item(Item.RedCrystal, 1)]],
  // For the laboratory, which opens at this stage.
  [195, 5, () => [item(Item.TransformDust, 10)]],
  [50, 5, runesAt],
  ...artifactPrizes,
  ...toyPrizes,
];
/** The honey of a number of stage rewards. */
const honeyOf = (stage: number, stages: number): Triple => {
  const [, , num = 0] = incomeOf(stage).find(([, code]) => code === Item.Honey) ?? [];
  return item(Item.Honey, round(num * stages));
};
/** Additions to the first cups: things that the player needs next. */
const firstCups: Readonly<Record<number, readonly Triple[]>> = {
  3: [item(Item.SummonTicket, 1)],
  6: [item(Item.SummonTicket, 1)],
  10: [item(Item.Torch, 2)],
  // A level costs a whole stage reward from here on. Players who have spent theirs elsewhere would wait for long.
  30: [honeyOf(30, 2)],
  35: [honeyOf(35, 2)],
};

function cupOf(stage: number): Triple[] {
  const later = prizes.filter(([from, step]) => stage >= from && stage % step === 0);
  return [
    diamonds(leadsChapter(stage) ? 100 : 50),
    ...(firstCups[stage] ?? []),
    ...later.flatMap(([, , prize]) => prize(stage)),
  ];
}

/** The first stage with a crystal at its end. */
const FIRST_CRYSTAL = 3;

/** Stage rewards in gold that an exchange brings at least: the idle earnings of a hundred minutes. */
const STAGES_PER_EXCHANGE = 2;

function sectionOf(stage: number) {
  const income = incomeOf(stage);
  return {
    id: stage,
    sectionType: 1,
    round: range(1, roundsOf(stage)).map((number) => roundCode(stage, number)),
    rewards: isRewardStage(stage) ? cupOf(stage) : [],
    rewardsShow: isRewardStage(stage) ? nextRewardStage(stage) : 0,
    passRewards: stage < FIRST_CRYSTAL ? income : [...income, item(Item.GreenCrystal, 1)],
    baseGold: income[0][2] * STAGES_PER_EXCHANGE,
  };
}

/** The names of the lands, in their order. */
const places: readonly (readonly [string, string])[] = [
  ['青草坡', 'Green Slope'],
  ['蘑菇林', 'Mushroom Wood'],
  ['落日沙丘', 'Sunset Dunes'],
  ['雪绒山', 'Cotton Peak'],
  ['浪花湾', 'Splash Bay'],
  ['星光谷', 'Starlight Vale'],
];
const depths = [
  ['外围', 'Outskirts'],
  ['深处', 'Depths'],
  ['腹地', 'Heart'],
  ['秘境', 'Secrets'],
  ['尽头', 'End'],
  ['彼岸', 'Beyond'],
] as const;

const chapters = range(1, STAGES / STAGES_PER_CHAPTER).map((id) => {
  const [place, english] = places[(id - 1) % places.length];
  const [depth, depthEnglish] = depths[Math.floor((id - 1) / places.length)];
  return {
    id,
    name: say(`${place}·${depth}`, `${english}: ${depthEnglish}`),
    background: landOf(id * STAGES_PER_CHAPTER),
  };
});

const torches = [
  { name: say('木火把', 'Wooden Torch'), duration: 1800, frequence: 2, speed: 120, attack: 1000, num: 1 },
  { name: say('银火把', 'Silver Torch'), duration: 3600, frequence: 3, speed: 135, attack: 2000, num: 3 },
  { name: say('金火把', 'Golden Torch'), duration: 7200, frequence: 4, speed: 150, attack: 3000, num: 8 },
].map(({ attack, num, ...torch }, place) => ({
  id: place + 1,
  ...torch,
  skill: TAP_SKILL,
  buff: [[Attr.Atk, attack]] as const,
  cost: [item(Item.Torch, num)],
}));

/** Enemies stand in the same tables as the player's heroes. */
export default [
  rows(HeroLO, figures.map(fighterOf)),
  rows(AvatarLO, figures.map(looksOf)),
  rows(CreepLO, creeps),
  rows(HangUpCreepLO, groups),
  rows(HangUpLO, stages.map(sectionOf)),
  rows(HangUpChapterLO, chapters),
  rows(HangUpTurretLO, torches),
];
