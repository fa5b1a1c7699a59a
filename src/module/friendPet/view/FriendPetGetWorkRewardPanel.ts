import { CommonEffectUtils } from '#component/effect/CommonEffectUtils';
import { avatarPicture } from '#component/player/avatarPicture';
import { PlayerHeadDataComponent } from '#component/player/PlayerHeadDataComponent';
import { FriendPetWorkEndLO } from '#config/table/friends';
import { TimerManager } from '#core/utils/time/TimerManager';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSpine } from '#extension/game/GameSpine';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { PlayerModule } from '#module/player/PlayerModule';
import type { WorkInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import { shownName } from '#rules/player/roleNames';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { FriendPetUtil } from '../FriendPetUtil';
import { friendPetRequests } from '../friendPetRequests';

export interface WorkRewardData {
  readonly workInfo: WorkInfo_FriendPet_S2C | undefined;
}

/** Seconds to wait for the reply to a claim until the panel closes. */
const CLAIM_TIMEOUT = 3;
const TEXT_STYLE = { name: '83d5a2', text: 'f9cb7b', outline: ['6c2322', 3] } as const;
const [TITLE_ANIMATION, LIGHT_ANIMATION] = ['ui_dagongwancheng_01', 'ui_dagongwancheng_02'];

/** Shows finished work and its reward, one after the other. */
export class FriendPetGetWorkRewardPanel extends BasePanel<WorkRewardData> {
  override skinName = 'friendPet/prefabs/friendPetGetWorkRewardPanel';
  override isClickMaskerToClose = false;
  override darkAlpha = 0.78;
  private readonly ui = this.parts({
    petGroup: Node,
    petHead: PlayerHeadDataComponent,
    petName: Label,
    workerFace: GameSprite,
    workTime: Label,
    workTips: GameRichText,
    rewardList: ListView,
    getRewardBtn: GameButton,
    topEffect: GameSpine,
    topEffect2: GameSpine,
  });
  /** The work that is shown. */
  private work: WorkInfo_FriendPet_S2C | undefined;
  /** Work that was claimed here. The store may list it until the reply arrives. */
  private readonly claimed = new Set<string>();

  override initRunData({ workInfo }: WorkRewardData): void {
    this.claimed.clear();
    if (workInfo) this.draw(workInfo);
  }

  override addEvents(): void {
    this.onTap(this.ui.getRewardBtn, this.onClaim);
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.EndWorkListUpdate, this.showNext);
  }

  private draw(work: WorkInfo_FriendPet_S2C): void {
    const { ui } = this;
    const { baseInfo, startDt, endDt, reason, rewards } = work;
    const isMaster = work.identity === PetIdentity.Master;
    this.work = work;
    ui.petGroup.active = isMaster;
    ui.petHead.data = { baseInfo };
    ui.petName.string = shownName(baseInfo?.name);
    ui.workerFace.source = avatarPicture((isMaster ? baseInfo : PlayerModule.Ins.playerInfo)?.avatar);
    const worked = Math.min(endDt - startDt, FriendPetModule.Ins.workTime);
    ui.workTime.string = TimerManager.getFormatBySecond1(worked);
    const row = FriendPetWorkEndLO.get(reason);
    const name = baseInfo?.name;
    const names = isMaster ? { pet: name } : { master: name };
    ui.workTips.string = FriendPetUtil.decorateTips(
      (isMaster ? row?.desc1 : row?.desc2) ?? '',
      names,
      TEXT_STYLE,
    );
    ui.rewardList.setData(rewards);
    this.playEffects();
  }

  private playEffects(): void {
    const { topEffect, topEffect2 } = this.ui;
    const play = () => {
      topEffect.removeLoadCompletedHandle();
      CommonEffectUtils.setDagongwanchengShowBone(topEffect, 'FriendPetGetWorkRewardPanel');
      topEffect.play(TITLE_ANIMATION, false, true);
    };
    if (topEffect.isLoaded) play();
    else topEffect.setLoadCompletedHandle(play);
    topEffect2.play(LIGHT_ANIMATION, true, true);
  }

  private onClaim(): void {
    const { work } = this;
    if (!work) return;
    this.claimed.add(work.uuid);
    friendPetRequests.claim(work.uuid);
    this.timers.after(CLAIM_TIMEOUT, this.close);
  }

  /** Shows the next work that hasn't been claimed, or closes the panel. */
  private showNext(): void {
    this.timers.stop(this.close);
    if (this.work && !this.claimed.has(this.work.uuid)) return;
    const next = FriendPetModule.Ins.endWorkList.find(({ uuid }) => !this.claimed.has(uuid));
    if (next) this.draw(next);
    else this.close();
  }
}
