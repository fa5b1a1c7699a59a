import { BehaviorTreeParserFactory } from '#framework/battle/tree/BehaviorTreeParserFactory';
import { Aside, Delay, Steps, Together } from '#framework/battle/tree/groups';
import { BulletAimTargetBtNodeParser } from '../show/nodes/BulletAimTargetBtNodeParser';
import { BulletImmediatelyBtNodeParser } from '../show/nodes/BulletImmediatelyBtNodeParser';
import { BulletLinearBtNodeParser } from '../show/nodes/BulletLinearBtNodeParser';
import { EffectBtNodeParser } from '../show/nodes/EffectBtNodeParser';
import { PlayYellSkillBtNodeParser } from '../show/nodes/PlayYellSkillBtNodeParser';
import { ActBtNodeParser } from './ActBtNodeParser';
import { DoneBtNodeParser } from './DoneBtNodeParser';
import { FadeBtNodeParser } from './FadeBtNodeParser';
import { LandedBtNodeParser } from './LandedBtNodeParser';
import { MoveBtNodeParser } from './MoveBtNodeParser';

/** All kinds of nodes that skill data can name. New ones are added here. */
BehaviorTreeParserFactory.instance.register({
  Steps,
  Together,
  Aside,
  Delay,
  Act: ActBtNodeParser,
  Move: MoveBtNodeParser,
  Fade: FadeBtNodeParser,
  Landed: LandedBtNodeParser,
  Done: DoneBtNodeParser,
  Effect: EffectBtNodeParser,
  YellSkill: PlayYellSkillBtNodeParser,
  BulletImmediately: BulletImmediatelyBtNodeParser,
  BulletAimTarget: BulletAimTargetBtNodeParser,
  BulletLinear: BulletLinearBtNodeParser,
});
