import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonBuyTimesPanel } from '#module/common/views';
import { PlayerModule, PlayerModuleEventType } from '#module/player/PlayerModule';
import { playerRequests } from '#module/player/playerRequests';
import { Feature } from '#proxy/proto/CommonProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import type { GetPublicPlayerMasterR_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { isShortId } from '#rules/friends/shortId';
import { i18n } from '#runtime/i18n';
import { challenge } from '../challenge';
import { FriendPetModule, FriendPetModuleEventType as PetEvent } from '../FriendPetModule';
import { FriendPetUtil } from '../FriendPetUtil';
import { friendPetRequests } from '../friendPetRequests';
import { identityTag } from '../identityTag';
import type { PersonRowData } from '../items/PersonRow';
import { RefreshWait } from '../RefreshWait';

interface Candidate {
  playerInfo: BaseInfo_GameDef_S2C | undefined;
  identity: PetIdentity;
  masterInfo: BaseInfo_GameDef_S2C | undefined;
  readonly petNum: number;
}

/** Lists the players who can be caught as pets. */
export class FriendPetArrestPanel extends BasePanel {
  override skinName = 'friendPet/prefabs/friendPetArrestPanel';
  private readonly ui = this.parts({
    arrestList: ScrollerListComponent,
    arrestTime: Label,
    btn_add: GameButton,
    refreshBtn: CommonButtonComponent,
  });
  private readonly refreshWait = new RefreshWait(() => FriendPetModule.Ins.selectPetListPullTime);
  private candidates: Candidate[] = [];

  override updateView(): void {
    this.showCandidates(true);
    this.drawTimes();
    this.askMasters();
  }

  override addEvents(): void {
    const { ui } = this;
    const players = PlayerModule.Ins;
    this.hear(FriendPetModule.Ins, PetEvent.SelectPetListUpdate, () => this.showCandidates(false));
    this.hear(FriendPetModule.Ins, PetEvent.TimesInfoUpdate, this.drawTimes);
    // Comes also after an absence.
    this.hear(FriendPetModule.Ins, PetEvent.PetListUpdate, this.askMasters);
    this.hear(players, PlayerModuleEventType.onGetPublicPlayerMasterInfoR, (reply, playerId) =>
      this.updateCandidate(Number(playerId), reply),
    );
    this.hear(players, PlayerModuleEventType.onGetPublicPlayerMastersRResponse, ({ masterInfos }) => {
      const known = new Set<number>();
      for (const info of masterInfos) {
        const { playerId } = info;
        if (!known.has(playerId)) this.updateCandidate(playerId, info);
        known.add(playerId);
      }
    });
    this.onTap(ui.btn_add, this.onBuy);
    this.onTap(ui.refreshBtn, () => this.refreshWait.ask(() => friendPetRequests.candidates()));
    this.refreshWait.show(ui.refreshBtn, this.timers);
  }

  /** Others may have caught some of the candidates since they were listed. */
  private askMasters(): void {
    const { selectPetList } = FriendPetModule.Ins;
    const ids = selectPetList.map(({ baseInfo }) => baseInfo?.playerId ?? 0).filter(isShortId);
    if (ids.length) playerRequests.askMasters(ids);
    else friendPetRequests.candidates();
  }

  private showCandidates(isLoading: boolean): void {
    this.candidates = FriendPetModule.Ins.selectPetList.map(({ baseInfo, masterInfo, petNum }) => ({
      playerInfo: baseInfo,
      masterInfo,
      petNum,
      identity: FriendPetUtil.getIdentity(masterInfo, petNum),
    }));
    this.ui.arrestList.setData(this.candidates.map(rowOf), { isLoading });
  }

  /** Updates a candidate. For a pet, `publicPlayer` is the master. */
  private updateCandidate(
    playerId: number,
    { identity, publicPlayer }: Pick<GetPublicPlayerMasterR_PlayerInfo_S2C, 'identity' | 'publicPlayer'>,
  ): void {
    const index = this.candidates.findIndex(({ playerInfo }) => playerInfo?.playerId === playerId);
    const candidate = this.candidates[index];
    if (!candidate || !publicPlayer) return;
    candidate.identity = identity;
    if (identity === PetIdentity.Pet) candidate.masterInfo = publicPlayer.baseInfo;
    else candidate.playerInfo = publicPlayer.baseInfo;
    this.ui.arrestList.updateItem(index, rowOf(candidate));
  }

  private drawTimes(): void {
    const { curArrestTimes, maxArrestTimes } = FriendPetModule.Ins;
    this.ui.arrestTime.string = `${curArrestTimes}/${maxArrestTimes}`;
  }

  private onBuy(): void {
    const store = FriendPetModule.Ins;
    if (friendPetRequests.purchaseGate.mustWait()) return;
    UIMgr.Ins.open(CommonBuyTimesPanel, UILayerType.View, {
      moduleId: Feature.FriendPet,
      curNum: store.curArrestTimes,
      get hasBuyNum() {
        return store.boughtCatches;
      },
      target: { name: i18n('抓捕次数'), icon: 'thing/pet_net' },
      buyCB: (num) => friendPetRequests.buyCatches(num),
    });
  }
}

function rowOf({ playerInfo, identity, masterInfo, petNum }: Candidate): PersonRowData {
  const notes: Partial<Record<PetIdentity, string>> = {
    [PetIdentity.Pet]: i18n('主人:${0}', masterInfo?.name ?? ''),
    [PetIdentity.Master]: i18n('宠物数:${0}', petNum),
  };
  return {
    baseInfo: playerInfo,
    tag: identityTag(identity),
    note: notes[identity],
    presence: 'since',
    action: i18n('抓 捕'),
    onTap: () => challenge(playerInfo?.playerId ?? 0),
  };
}
