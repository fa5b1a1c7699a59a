import { link, use } from '#engine/prefab/build';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { Slider } from '#engine/ui/Slider';
import { Toggle } from '#engine/ui/Toggle';
import { GameButton } from '#extension/game/GameButton';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleAI } from '#module/battle/ai/BattleAI';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleAIDebug } from '#module/gm/battleAIDebug/BattleAIDebug';
import { button, caption, cover, skin } from '../../component';
import { box, speedRow } from './controls';
import { testField } from './testField';

const scene = use(BattleAIDebug, {
  playerCodes: link('playerCodes', EditBox),
  playerCodesBtn: link('playerCodesBtn', GameButton),
  passID: link('passID', EditBox),
  passIDBtn: link('passIDBtn', GameButton),
  rateText: link('rateText', EditBox),
  rateSlider: link('rateSlider', Slider),
  replace: link('replace', Toggle),
  log_label: link('log_label', Label),
  render: link('battle_main', BattleBlackboard),
  behaviorTree: link('battle_main', BehaviorTree),
  battleAI: link('battle_main', BattleAI),
});

/** A test scene in which the client plays a fight between heroes whose codes are typed in. */
export default cover('battleAIDebug', [
  testField(scene),
  skin('controls', 'panel', {
    top: 16,
    center: [0, undefined],
    size: [704, 276],
    children: [
      box('playerCodes', '英雄', -324, 82, 500, '41000109,41000209,41000309'),
      button('playerCodesBtn', '重来', { x: 258, y: 82, size: [132, 64], small: true }),
      box('passID', '关卡', -324, 4, 500, '1'),
      button('passIDBtn', '重来', { x: 258, y: 4, size: [132, 64], small: true }),
      ...speedRow(-74),
    ],
  }),
  caption('log_label', '', { bottom: 40, center: [0, undefined], size: [680, 80], fontSize: 26 }),
]);
