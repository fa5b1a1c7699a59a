import { FishLO } from '#config/table/fishing';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ListView } from '#framework/view/list/ListView';
import { PopMgr } from '#framework/view/PopMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { TaskModule } from '#module/task/TaskModule';
import type { TaskVO } from '#module/task/Vos/TaskVO';
import { FishType } from '#proxy/proto/FishingProto';
import { i18n } from '#runtime/i18n';
import { refreshOrder, starsOf } from '../orders';

/** Icons of orders that ask for any fish of a type. */
const typeIcons: Readonly<Partial<Record<number, string>>> = {
  [FishType.Small]: 'icon/fish',
  [FishType.Middle]: 'icon/tropical-fish',
  [FishType.Big]: 'icon/whale',
  [FishType.Biological]: 'icon/crab',
};

/** An order: the fish that it asks for, its progress and its reward. */
export class FishingDailyTaskRenderComponent extends BaseItemRender<TaskVO> {
  private readonly ui = this.parts({
    ground: GameSprite,
    fishGround: GameSprite,
    img_fish_icon: GameSprite,
    node_star: Node,
    lb_title: Label,
    lb_desc: Label,
    lb_progress: commonProgressBar,
    rewardList: ListView,
    btn_refresh: GameButton,
    btn_getReward: GameButton,
    red_dot: Node,
    img_got: Node,
  });

  override onLoad(): void {
    super.onLoad();
    this.onTap(this.ui.btn_refresh, () => refreshOrder(this.data));
    this.onTap(this.ui.btn_getReward, this.claim);
  }

  override dataChanged(): void {
    const { ui, data } = this;
    const { config, isDone, isTarget, isReady } = data;
    ui.ground.source = `kit/${isTarget ? 'card_sunk' : isReady ? 'card_gold' : 'card'}`;
    ui.lb_title.string = config?.desc ?? '';
    ui.lb_desc.string = `X${data.target}`;
    ui.lb_progress.init(data.key, data.target);
    ui.rewardList.setData([...(config?.rewards?.entites ?? [])]);
    const stars = starsOf(data);
    ui.node_star.children.forEach((star, i) => {
      star.active = i < stars;
    });
    // The code of a certain fish, or a type of fish.
    const wantedFish = config?.target?.[1] ?? 0;
    const fish = FishLO.get(wantedFish);
    ui.fishGround.source = `kit/cell_${fish?.color ?? stars + 1}`;
    ui.img_fish_icon.source = fish ? ResPathUtils.getShuzhiPath(fish.icon) : (typeIcons[wantedFish] ?? '');
    ui.btn_refresh.node.active = ui.btn_getReward.node.active = !isTarget;
    ui.btn_getReward.isGrey = !isDone;
    ui.red_dot.active = isReady;
    ui.img_got.active = isTarget;
  }

  private claim(): void {
    const { type, code, isDone } = this.data;
    if (isDone) TaskModule.Ins.GetTaskReward(type, code);
    else PopMgr.Ins.addMidMsg(i18n('任务尚未完成'));
  }
}
