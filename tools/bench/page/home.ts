import adventure from '#assets/battle/prefabs/view/battle_pve_view';
import homeView from '#assets/hangup/prefabs/view/hangupView';
import shelfButton from '#assets/hangup/prefabs/view/mainButton';
import sideButton from '#assets/hangup/prefabs/view/mainButton2';
import { engine } from '#engine/Engine';
import { buildNode, type NodeSpec } from '#engine/prefab/build';
import type { Node } from '#engine/scene/Node';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { TimeMgr } from '#runtime/TimeMgr';
import { UpdateMgr } from '#runtime/UpdateMgr';
import { BattleDemo } from '#tests/gallery/battle/BattleDemo';
import { median, type Ratio, ratioOf } from '../compare';
import { nextFrame } from './scenes';

const FRAMES = 1000;
const WARM_UP = 200;
const LIMIT = 2.5;

/** Adds buttons to a group, as for a player who has unlocked everything. */
function fill(home: Node, group: string, button: NodeSpec, labels: readonly string[]): void {
  for (const label of labels) {
    const node = buildNode(button);
    home.find(group)?.addChild(node);
    node.getComponent(CommonButtonComponent)?.setData({ icon: 'hangup/ui/common_icon_zhaomu', label });
  }
}

/** Measures the adventure screen with everything unlocked, during a battle in which all fighters act. */
export async function benchHome(): Promise<Ratio> {
  const home = buildNode(homeView);
  fill(home, 'LEFT_BOTTOM', shelfButton, ['黑市', '招募', '玩具机', '联盟']);
  fill(home, 'RIGHT2', sideButton, ['中秋佳节', '每日特惠']);
  fill(home, 'LEFT_FIX', sideButton, ['小游戏']);
  for (const name of ['LEFT_BOTTOM_BG', 'btn_left_bottom']) home.find(name)!.active = true;
  home.find('backdrop')!.drawn = false;
  const field = home.find('battle_layer')!;
  field.addChild(buildNode(adventure));
  const battle = field.addComponent(BattleDemo);
  engine.root.addChild(home);
  const tick = () => {
    TimeMgr.Ins.onUpdate(1 / 60);
    UpdateMgr.Ins.onUpdate(1 / 60);
    engine.tick(1 / 60);
    UpdateMgr.Ins.onLateUpdate(1 / 60);
  };
  tick();
  battle.fightOn(1);
  const times: number[] = [];
  for (let frame = 0; frame < FRAMES; frame++) {
    const start = performance.now();
    tick();
    if (frame >= WARM_UP) times.push(performance.now() - start);
    if (frame % 8 === 0) await nextFrame();
  }
  // A battle without hits would cost next to nothing, and the result would mean nothing.
  for (const layer of ['objsLayer', 'numbers']) {
    if (!home.find(layer)?.childrenCount) throw new Error(`The battle has stopped: ${layer} is empty`);
  }
  home.destroy();
  return ratioOf(`scene: the adventure with its battle / ${LIMIT} ms`, median(times), LIMIT);
}
