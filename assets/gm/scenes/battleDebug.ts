import { link, use } from '#engine/prefab/build';
import { EditBox } from '#engine/text/edit/EditBox';
import { Label } from '#engine/text/Label';
import { Slider } from '#engine/ui/Slider';
import { Toggle } from '#engine/ui/Toggle';
import { GameButton } from '#extension/game/GameButton';
import { BehaviorTree } from '#framework/battle/tree/BehaviorTree';
import { BattleBlackboard } from '#module/battle/BattleBlackboard';
import { BattleDebug } from '#module/gm/battleDebug/BattleDebug';
import { button, caption, cover, skin } from '../../component';
import { box, speedRow } from './controls';
import { testField } from './testField';

const scene = use(BattleDebug, {
  playerCode: link('playerCode', EditBox),
  enemyNum: link('enemyNum', EditBox),
  skillID: link('skillID', EditBox),
  effectID: link('effectID', EditBox),
  rateText: link('rateText', EditBox),
  rateSlider: link('rateSlider', Slider),
  replace: link('replace', Toggle),
  log_label: link('log_label', Label),
  log_label_2: link('log_label_2', Label),
  btn_play: link('btn_play', GameButton),
  btn_playEntity: link('btn_playEntity', GameButton),
  btn_time: link('btn_time', GameButton),
  btn_reload: link('btn_reload', GameButton),
  render: link('battle_main', BattleBlackboard),
  behaviorTree: link('battle_main', BehaviorTree),
});

const bottom = (name: string, words: string, x: number, kind: 'gold' | 'blue') =>
  button(name, words, { bottom: 24, center: [x, undefined], size: [164, 80], small: true, kind });

/** A test scene that plays one skill against a few enemies. */
export default cover('battleDebug', [
  testField(scene),
  skin('controls', 'panel', {
    top: 16,
    center: [0, undefined],
    size: [704, 276],
    children: [
      box('playerCode', '英雄', -324, 82, 316, '41000109'),
      box('enemyNum', '敌人', 8, 82, 316, '5'),
      box('skillID', '技能', -324, 4, 316, '11041'),
      box('effectID', '效果', 8, 4, 316, '1'),
      ...speedRow(-74),
    ],
  }),
  caption('log_label', '', { bottom: 172, center: [0, undefined], size: [680, 44], fontSize: 26 }),
  caption('log_label_2', '', { bottom: 122, center: [0, undefined], size: [680, 44], fontSize: 26 }),
  bottom('btn_play', '释放', -261, 'gold'),
  bottom('btn_playEntity', '敌方释放', -87, 'blue'),
  bottom('btn_time', '统计时间', 87, 'blue'),
  bottom('btn_reload', '重新加载', 261, 'blue'),
]);
