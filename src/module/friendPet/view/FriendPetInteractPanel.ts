import { ColorCostBtnComponent } from '#component/button/ColorCostBtnComponent';
import { avatarPicture } from '#component/player/avatarPicture';
import { FriendPetInteractLO } from '#config/table/friends';
import { Node } from '#engine/scene/Node';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { TabBarComponent } from '#framework/view/list/TabBarComponent';
import { PopMgr } from '#framework/view/PopMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { PlayerModule } from '#module/player/PlayerModule';
import type { PetInfo_FriendPet_S2C } from '#proxy/proto/FriendPetProto';
import { PetIdentity } from '#proxy/proto/FriendProto';
import { pickAny } from '#rules/draw/pick';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { FriendPetModule, FriendPetModuleEventType } from '../FriendPetModule';
import { FriendPetUtil } from '../FriendPetUtil';
import { friendPetRequests } from '../friendPetRequests';
import { FriendPetInteractDetailPanel } from '../views';

export interface InteractData {
  /** Role of the player towards the other one. */
  readonly identity: PetIdentity;
  readonly playerInfo: PetInfo_FriendPet_S2C;
}

export const GAME_PICTURES = 'friendPet/ui/interactImg/';
const TEXT_STYLE = { name: '83d5a2', text: 'ffdf99', outline: ['4d2d18', 3] } as const;
/** Characters per line. */
const LINE_LENGTH = 16;

/** Panel to choose a game that a master plays with a pet, or a pet with the master. */
export class FriendPetInteractPanel extends BasePanel<InteractData> {
  override skinName = 'friendPet/prefabs/friendPetInteractPanel';
  private readonly ui = this.parts({
    tabbar: TabBarComponent,
    interactTips: GameRichText,
    rewardList: ListView,
    interactBtn: ColorCostBtnComponent,
    partnerFace: GameSprite,
    partnerHelmet: Node,
    partnerCrown: Node,
    toolImg: GameSprite,
  });
  private params: InteractData | undefined;
  private game = 0;

  override initRunData(data: InteractData): void {
    this.params = data;
    this.game = 0;
    if (this.isOver()) return;
    const { ui, isMaster } = this;
    ui.partnerFace.source = avatarPicture(data.playerInfo.baseInfo?.avatar);
    ui.partnerHelmet.active = isMaster;
    ui.partnerCrown.active = !isMaster;
    const games = FriendPetInteractLO.store
      .getValues()
      .filter(({ action, type }) => action && type === data.identity);
    ui.tabbar.onItemSelectCallback = (game) => this.choose(game);
    ui.tabbar.setData(games.map(({ id, name }) => ({ index: id, text: name })));
    const randomGame = pickAny(games, Math.random());
    if (randomGame) ui.tabbar.setIndex(randomGame.id);
    const { curInteractTimes, maxInteractTimes } = FriendPetModule.Ins;
    ui.interactBtn.writeCost('', i18n('互动次数${0}/${1}', curInteractTimes, maxInteractTimes));
  }

  override addEvents(): void {
    this.onTap(this.ui.interactBtn, this.play);
    const { PetListUpdate, MasterUpdate } = FriendPetModuleEventType;
    for (const event of [PetListUpdate, MasterUpdate] as const) {
      this.hear(FriendPetModule.Ins, event, this.isOver);
    }
  }

  private get isMaster(): boolean {
    return this.params?.identity === PetIdentity.Master;
  }

  private get partner() {
    return this.params?.playerInfo.baseInfo;
  }

  /** Whether the two are no longer master and pet. If so, closes the panel. */
  private isOver(): boolean {
    const playerId = this.partner?.playerId ?? 0;
    const { isMaster } = this;
    const isTied = isMaster
      ? FriendPetModule.Ins.isMyPet(playerId)
      : FriendPetModule.Ins.isMyMaster(playerId);
    if (!isTied) this.close();
    return !isTied;
  }

  private choose(game: number): void {
    const row = FriendPetInteractLO.get(game);
    if (game === this.game || !row) return;
    this.game = game;
    const { ui, isMaster, partner } = this;
    const names = isMaster ? { pet: partner?.name } : { master: partner?.name };
    const words = FriendPetUtil.decorateTips(row.desc3, names, TEXT_STYLE);
    ui.interactTips.string = FriendPetUtil.richTxtChangeLine(words, LINE_LENGTH);
    ui.toolImg.source = GAME_PICTURES + row.img;
    ui.interactBtn.string = row.name;
    const pools = readJson(row.poolRewards) as readonly (readonly (readonly number[])[])[];
    const things = new Map<number, { type: number; code: number }>();
    for (const [type, code] of pools.flat()) if (!things.has(code)) things.set(code, { type, code });
    ui.rewardList.setData([...things.values()]);
  }

  private play(): void {
    const { game, partner, params, isMaster } = this;
    if (!game || !partner || !params) return;
    if (FriendPetModule.Ins.curInteractTimes <= 0) {
      PopMgr.Ins.show(i18n('互动次数不足'));
      return;
    }
    this.close();
    const ownName = PlayerModule.Ins.playerInfo?.name ?? '';
    const [masterName, petName] = isMaster ? [ownName, partner.name] : [partner.name, ownName];
    friendPetRequests.play(partner.playerId, game, ({ clientReward: reward }) =>
      UIMgr.Ins.open(FriendPetInteractDetailPanel, UILayerType.View, {
        id: game,
        petName,
        masterName,
        identity: params.identity,
        reward,
      }),
    );
  }
}
