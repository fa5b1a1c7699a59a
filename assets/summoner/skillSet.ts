import { type NodeSpec, use } from '#engine/prefab/build';
import { SummonerSkillSet } from '#module/summoner/items/SummonerSkillSet';
import { group, type Place, skillIcon } from '../component';

const SIDE = 92;
/** Height of the skills with their names below. */
const HEIGHT = 140;
const SKILL_STEP = 132;
const SLOTS = [1, 2, 3, 4];

/** The summoner's battle skills in their order. The player drags them to change it. */
export const skillSet = (place: Place = {}): NodeSpec =>
  group(
    'summonerSkillSetComponent',
    { ...place, size: [SKILL_STEP * SLOTS.length, HEIGHT], parts: [use(SummonerSkillSet)] },
    SLOTS.map((slot, i) =>
      skillIcon(`battleSkill${slot}`, { size: [SIDE, SIDE], x: SKILL_STEP * (i - 1.5) }),
    ),
  );
