import { REWARD_STATUS } from '#core/constant/gameCodes';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import type { ActivityArgs, ActivityReply } from '#module/activity/ActivityModuleEventType';
import { ActivityBaseView } from '#module/activity/base/ActivityBaseView';
import type { ActivityOpenData } from '#module/activity/base/ActivityOpenData';
import { loginDays } from '#rules/activities/loginDays';
import { i18n } from '#runtime/i18n';
import { RedPacket } from '../items/RedPacket';
import { previewGifts } from '../previewGifts';
import { ActView350RewardView } from '../views';

const { AVAILABLE, RECEIVED, UNAVAILABLE } = REWARD_STATUS;

/** Packets: a red packet for each day of the new year's festival. */
export class ActView350 extends ActivityBaseView {
  override skinName = 'activity/prefabs/views/newYear/ActView350';
  private readonly ui = this.parts({ heroDynamicModel: HeroDynamicModel, lb_time: Label, gp_content: Node });

  override initRunData(): void {
    this.ui.heroDynamicModel.model = ResPathUtils.getModelPath('hero_skin_03/hero_skin_03');
  }

  override updateView(params?: ActivityOpenData): void {
    super.updateView(params);
    this.decorateTimer(this.ui.lb_time);
    const part = this.act.read(loginDays);
    if (!part) return;
    const { curDay, targeted } = part.data;
    const packets = part.config.map(({ code: id, day, gifts: rewards }, place) => {
      const status = targeted.includes(id) ? RECEIVED : curDay >= day ? AVAILABLE : UNAVAILABLE;
      return { id, day: place + 1, rewards, status };
    });
    this.packets.forEach((packet, place) => {
      packet.node.active = place < packets.length;
      packet.data = packets[place];
    });
  }

  override addEvents(): void {
    super.addEvents();
    for (const packet of this.packets) {
      const button = packet.node.getComponent(GameButton);
      if (button) this.onTap(button, () => this.onPacket(packet));
    }
  }

  override commonOperationHandle(asked: readonly ActivityArgs[], reply: ActivityReply): void {
    super.commonOperationHandle(asked, reply);
    if (asked[0]?.code === this.code) UIMgr.Ins.close(ActView350RewardView);
  }

  private get packets(): readonly RedPacket[] {
    return this.ui.gp_content.children.flatMap((node) => node.getComponent(RedPacket) ?? []);
  }

  private onPacket({ data }: RedPacket): void {
    if (!data) PopMgr.Ins.show(i18n('客户端数据错误'));
    else if (data.status === RECEIVED) PopMgr.Ins.show(i18n('已领取'));
    else if (data.status === UNAVAILABLE) previewGifts(data.rewards);
    else UIMgr.Ins.open(ActView350RewardView, UILayerType.View, { activityCode: this.code, id: data.id });
  }
}
