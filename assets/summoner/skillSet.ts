import { type NodeSpec, use } from '#engine/prefab/build';
import { SummonerSkillSet } from '#module/summoner/items/SummonerSkillSet';
import { group, type Place, skillIcon } from '../component';

const SIDE = 92;
/** With the names below. */
const HIGH = 140;
const STEP = 132;
const SLOTS = [1, 2, 3, 4];

/** The summoner's battle skills in their order. They are dragged to change places. */
export const skillSet = (place: Place = {}): NodeSpec =>
  group(
    'summonerSkillSetComponent',
    { ...place, size: [STEP * SLOTS.length, HIGH], parts: [use(SummonerSkillSet)] },
    SLOTS.map((slot, i) => skillIcon(`battleSkill${slot}`, { size: [SIDE, SIDE], x: STEP * (i - 1.5) })),
  );
