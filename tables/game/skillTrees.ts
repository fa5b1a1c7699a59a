import { Profession, Race } from '#proxy/proto/HeroProto';
import { activeSkillOf, callingSkills, normalSkillOf, TAP_SKILL } from './skills';

/**
 * How the skills are shown: a tree of nodes for each, under the number in its row's `conduct`. Times are seconds of the
 * battle. A node names only the parameters that differ from the defaults, and most skills use a pattern.
 */
interface SkillNode {
  readonly Type: string;
  readonly Nodes?: readonly SkillNode[];
  readonly [parameter: string]: unknown;
}

/** A hit: its picture, its repetitions, and how its targets move. */
interface Hit {
  /** Number of the effect of the skill that it brings, from 1. Without it, the hit brings all effects. */
  readonly AffectId?: number;
  readonly EffectPath?: string;
  readonly TiggerTimes?: number;
  readonly TriggerInterval?: number;
  /** Seconds between one target and the next. */
  readonly Spread?: number;
  readonly HitbackDistance?: number;
  readonly HitflyDistance?: number;
  readonly ShakeRange?: number;
  /** Played once for all targets. */
  readonly Sound?: Sound;
}

/** A projectile, with its hit on the target. */
interface Bullet extends Hit {
  readonly BulletEffectPath: string;
  readonly Speed: number;
  readonly ParabolaHeight?: number;
  /** Played when it is fired. */
  readonly BulletSound?: Sound;
}

type Place = 'Target' | 'Front' | 'Behind' | 'Home';
type Action = 'attack' | 'skill' | 'skill2';
type Sound = `Battle_${'Blow' | 'Heavy' | 'Hit' | 'Shot' | 'Storm' | 'Heal'}`;

// --- nodes ---

const steps = (...Nodes: SkillNode[]): SkillNode => ({ Type: 'Steps', Nodes });
const together = (...Nodes: SkillNode[]): SkillNode => ({ Type: 'Together', Nodes });
const aside = (...Nodes: SkillNode[]): SkillNode => ({ Type: 'Aside', Nodes });
const delay = (Duration: number): SkillNode => ({ Type: 'Delay', Duration });
const yell = (PlayTime: number): SkillNode => ({ Type: 'YellSkill', PlayTime });
const act = (Action: Action, Speed = 1): SkillNode => ({ Type: 'Act', Action, Speed });
const move = (To: Place, Time: number): SkillNode => ({ Type: 'Move', To, Time });
const effect = (EffectPath: string, At: 'Self' | 'Targets' | 'Field', Sound?: Sound): SkillNode => ({
  Type: 'Effect',
  EffectPath,
  At,
  Sound,
});
const now = (hit: Hit): SkillNode => ({ Type: 'BulletImmediately', ...hit });
const fly = (bullet: Bullet): SkillNode => ({ Type: 'BulletLinear', ...bullet });
/** Waits until all targets have been hit. */
const landed: SkillNode = { Type: 'Landed' };
/** Lets the next fighter act, while the rest of the tree goes on. */
const done: SkillNode = { Type: 'Done' };

// --- patterns ---

/** An active skill begins with its name. */
const named = (skill: SkillNode) => steps(aside(yell(0.5)), effect('ring', 'Self'), delay(0.4), skill);

/** Seconds that the repetitions of a hit take. */
const repeatTime = ({ TiggerTimes = 1, TriggerInterval = 0 }: Hit) => (TiggerTimes - 1) * TriggerInterval;

/** Distance by which an ordinary blow pushes its target. */
const PUSH_DISTANCE = 22;
const soundOf = ({ HitbackDistance = PUSH_DISTANCE, HitflyDistance = 0 }: Hit): Sound =>
  HitflyDistance || HitbackDistance > PUSH_DISTANCE ? 'Battle_Heavy' : 'Battle_Blow';

/** The fighter runs to the target, strikes on arrival, and goes back while the next one begins. */
const strike = (hit: Hit, to: Place = 'Target', time = 0.24, action: Action = 'attack') =>
  steps(
    effect('puff', 'Self'),
    effect('streak', 'Self'),
    together(move(to, time), act(action, 0.32 / time)),
    together(
      now({ HitbackDistance: PUSH_DISTANCE, Sound: soundOf(hit), ...hit }),
      steps(delay(0.27 + repeatTime(hit)), done),
    ),
    move('Home', 0.26),
  );

const shot = (bullet: Bullet) =>
  together(
    act('attack', 1.5),
    steps(delay(0.18), fly({ HitbackDistance: 14, Sound: 'Battle_Hit', ...bullet })),
    steps(landed, delay(0.14 + repeatTime(bullet)), done),
  );

/** Something rains on the enemies, with several hits for each and one sound for all. */
const storm = (rain: string, hit: Hit) =>
  steps(
    together(act('skill', 1.3), steps(delay(0.3), effect(rain, 'Field', 'Battle_Storm'), delay(0.3))),
    now({ TiggerTimes: 3, TriggerInterval: 0.16, Spread: 0.04, ShakeRange: 9, ...hit }),
    delay(0.15),
    done,
  );

const heal = (light: string) =>
  steps(
    together(
      act('skill', 1.3),
      steps(delay(0.35), now({ EffectPath: light, Spread: 0.07, Sound: 'Battle_Heal' })),
    ),
    delay(0.3),
    done,
  );

// --- the skills ---

const normal: readonly (readonly [Profession, SkillNode])[] = [
  [Profession.Warrior, strike({ EffectPath: 'slash' })],
  [Profession.Enchanter, strike({ EffectPath: 'burst', HitbackDistance: 34, ShakeRange: 4 }, 'Target', 0.3)],
  [Profession.Assassinator, strike({ EffectPath: 'slash' }, 'Target', 0.18)],
  [Profession.Pastor, shot({ BulletEffectPath: 'ball_none', Speed: 1100, EffectPath: 'spark' })],
  [Profession.Assistor, shot({ BulletEffectPath: 'ball_wind', Speed: 1000, EffectPath: 'spark' })],
  [Profession.Shooter, shot({ BulletEffectPath: 'arrow', Speed: 1500, EffectPath: 'spark' })],
];

/** Three stabs from behind. */
const ambush: Hit = { EffectPath: 'slash', TiggerTimes: 3, TriggerInterval: 0.1, ShakeRange: 6 };

const active: readonly (readonly [Profession, (element: string) => SkillNode])[] = [
  [
    Profession.Warrior,
    () =>
      strike(
        { EffectPath: 'slash', TiggerTimes: 2, TriggerInterval: 0.16, ShakeRange: 6 },
        'Front',
        0.46,
        'skill2',
      ),
  ],
  [
    Profession.Enchanter,
    () => strike({ EffectPath: 'burst', HitflyDistance: 46, ShakeRange: 14 }, 'Front', 0.4, 'skill'),
  ],
  [Profession.Assassinator, () => strike(ambush, 'Behind', 0.3, 'skill2')],
  [Profession.Pastor, (element) => storm(`rain_${element}`, { EffectPath: `hit_${element}` })],
  [Profession.Assistor, () => heal('cure')],
  [
    Profession.Shooter,
    (element) =>
      shot({
        BulletEffectPath: `ball_${element}`,
        Speed: 1000,
        ParabolaHeight: 120,
        BulletSound: 'Battle_Shot',
        EffectPath: `hit_${element}`,
        TiggerTimes: 2,
        TriggerInterval: 0.12,
        ShakeRange: 6,
      }),
  ],
];

const elements: readonly (readonly [Race, string])[] = [
  [Race.Fire, 'fire'],
  [Race.Water, 'snow'],
  [Race.Soil, 'soil'],
  [Race.Wind, 'wind'],
];

export const skillTrees: Readonly<Record<number, SkillNode>> = Object.fromEntries([
  // Taps and torches shoot without a gesture, and no fighter waits for them. They come too often for a sound.
  [TAP_SKILL, fly({ BulletEffectPath: 'ball_fire', Speed: 1600, EffectPath: 'hit_fire' })],
  ...normal.map(([profession, tree]) => [normalSkillOf(profession), tree]),
  // The double appears as soon as its caller is back.
  ...callingSkills.map((skill) => [
    skill,
    named(
      steps(
        strike({ ...ambush, AffectId: 1 }, 'Behind', 0.3, 'skill2'),
        effect('ring', 'Self'),
        now({ AffectId: 2 }),
      ),
    ),
  ]),
  ...elements.flatMap(([race, element]) =>
    active.map(([profession, tree]) => [activeSkillOf(race, profession, 0), named(tree(element))]),
  ),
]);
