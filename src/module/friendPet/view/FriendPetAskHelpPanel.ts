import { Label } from '#engine/text/Label';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { FriendModule } from '#module/friend/FriendModule';
import { GuildModule } from '#module/guild/GuildModule';
import { isMe } from '#module/player/isMe';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { BaseInfo_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import type { PersonRowData } from '../items/PersonRow';

export enum FriendPetAskHelpSubViewType {
  Friend = 0,
  Guild = 1,
}

type Card = BaseInfo_GameDef_S2C;

/** Lists the players whom a pet can ask to fight the master. */
export class FriendPetAskHelpPanel extends BasePanel {
  override skinName = 'friendPet/prefabs/friendPetAskHelpPanel';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    content: ScrollerListComponent,
    askHelpTime: Label,
  });

  override updateView(): void {
    const { ui } = this;
    if (!this.isPet()) return;
    ui.tabbar.onItemSelectCallback = (page) => this.fill(page);
    ui.tabbar.setData([
      { index: FriendPetAskHelpSubViewType.Friend, text: i18n('我的好友') },
      { index: FriendPetAskHelpSubViewType.Guild, text: i18n('我的联盟') },
    ]);
    ui.tabbar.setIndex(FriendPetAskHelpSubViewType.Friend);
    const { curAskHelpTimes, maxAskHelpTimes } = FriendPetModule.Ins;
    ui.askHelpTime.string = `${curAskHelpTimes}/${maxAskHelpTimes}`;
  }

  override addEvents(): void {
    // After an absence, the player may have another master, who can't help, or none.
    this.hear(FriendPetModule.Ins, FriendPetModuleEventType.MasterUpdate, () => {
      if (this.isPet()) this.fill(this.ui.tabbar.currentIndex, true);
    });
  }

  /** Whether the player is a pet. If not, closes the panel, as there is no need for help. */
  private isPet(): boolean {
    const isPet = FriendPetModule.Ins.identity === PetIdentity.Pet;
    if (!isPet) this.close();
    return isPet;
  }

  private fill(page: FriendPetAskHelpSubViewType, keepPlace = false): void {
    const store = FriendPetModule.Ins;
    const isFriend = page === FriendPetAskHelpSubViewType.Friend;
    const people = isFriend ? FriendModule.Ins.friendList : GuildModule.Ins.memberList;
    const cards = [...people].flatMap(({ baseInfo }) => baseInfo ?? []);
    const canHelp = ({ playerId }: Card) =>
      !isMe(playerId) && !store.isMyMaster(playerId) && store.canAskHelp(playerId);
    const rows = cards
      .filter(canHelp)
      .sort(compare)
      .map((card) => this.rowOf(card));
    this.ui.content.setData(rows, { keepPlace });
  }

  private rowOf(baseInfo: Card): PersonRowData {
    const { playerId } = baseInfo;
    return {
      alterOptiId: playerId,
      baseInfo,
      presence: 'now',
      action: i18n('求救'),
      onTap: () => {
        const store = FriendPetModule.Ins;
        if (store.mustWait()) return;
        if (store.canAskHelp(playerId)) {
          store.askForHelp(playerId);
          this.close();
        } else PopMgr.Ins.show(i18n('今日已求救过该玩家'));
      },
    };
  }
}

/** Players who went offline last come first; those who are online come at the end. */
function compare(a: Card, b: Card): number {
  return b.offlineTime - a.offlineTime || b.fightCap - a.fightCap || b.riskLayer - a.riskLayer;
}
