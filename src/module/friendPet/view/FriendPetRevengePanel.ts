import { TimerManager } from '#core/utils/time/TimerManager';
import { JumpMgr } from '#framework/service/JumpMgr';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { BattleModule, BattleModuleEventType } from '#module/battle/BattleModule';
import { OtherPlayerInfoPanel } from '#module/player/views';
import { BattleOutcome, BattleType } from '#proxy/proto/BattleProto';
import type { RevengeInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { i18n } from '#runtime/i18n';
import { challenge } from '../challenge';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { friendPetRequests } from '../friendPetRequests';
import type { PersonRowData } from '../items/PersonRow';

export interface RevengeData {
  readonly infos?: Iterable<RevengeInfo_FriendPet_S2C>;
}

/** Lists the players who have taken pets from the player. */
export class FriendPetRevengePanel extends BasePanel<RevengeData | undefined> {
  override skinName = 'friendPet/prefabs/friendPetRevengePanel';
  private readonly ui = this.parts({ content: ScrollerListComponent });

  override initRunData(data: RevengeData | undefined): void {
    FriendPetModule.Ins.confirmPetGrabInfo();
    this.ui.content.setData([]);
    this.draw(data?.infos);
  }

  override addEvents(): void {
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.GetRevengeListRResponse, ({ revengeInfos }) =>
      this.draw(revengeInfos),
    );
    this.hear(BattleModule.Ins, BattleModuleEventType.BattleViewClose, ({ battleType, result }) => {
      const isWon = battleType === BattleType.EBattleTypeFriend && result === BattleOutcome.EBattleResultWin;
      if (isWon) friendPetRequests.revengeList();
    });
  }

  private draw(infos: Iterable<RevengeInfo_FriendPet_S2C> = []): void {
    this.ui.content.setData([...infos].sort((a, b) => b.dt - a.dt).map(rowOf), {
      keepPlace: true,
    });
  }
}

function rowOf({ baseInfo, dt, pet }: RevengeInfo_FriendPet_S2C): PersonRowData {
  return {
    alterOptiId: dt,
    baseInfo,
    action: i18n('复仇'),
    note: i18n('${0} 强夺您的宠物', TimerManager.getFormatBySecond5(dt)),
    onTap: () => challenge(baseInfo?.playerId ?? 0),
    mentioned: {
      name: pet?.name ?? '',
      onTap: () => pet?.playerId && JumpMgr.Ins.jumpTo(OtherPlayerInfoPanel, { playerId: pet.playerId }),
    },
  };
}
