import { FriendPetInteractLO } from '#config/table/friends';
import { GameRichText } from '#extension/game/GameRichText';
import { GameSprite } from '#extension/game/GameSprite';
import { BasePanel } from '#framework/view/base/BasePanel';
import { EntityDataParser } from '#module/common/entites/EntityDataParser';
import { PetIdentity } from '#proxy/proto/FriendProto';
import type { SClientReward_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { FriendPetUtil } from '../FriendPetUtil';
import { GAME_PICTURES } from './FriendPetInteractPanel';

export interface InteractDetailData {
  /** Id of the game. */
  readonly id: number;
  readonly petName: string;
  readonly masterName: string;
  readonly identity: PetIdentity;
  /** Already added to the player's things; shown when the panel closes. */
  readonly reward: SClientReward_GameDef_S2C | undefined;
}

const TEXT_STYLE = { name: '83d5a2', text: 'ffe7b3', outline: ['4f1c14', 3] } as const;
/** Characters per line. */
const LINE_LENGTH = 26;

/** Tells how a game between master and pet went, and shows its reward when closed. */
export class FriendPetInteractDetailPanel extends BasePanel<InteractDetailData> {
  override skinName = 'friendPet/prefabs/friendPetInteractDetailPanel';
  private readonly ui = this.parts({ interactImg: GameSprite, interactTips: GameRichText });
  private reward: SClientReward_GameDef_S2C | undefined;

  override initRunData({ id, petName, masterName, identity, reward }: InteractDetailData): void {
    const row = FriendPetInteractLO.get(id);
    const template = (identity === PetIdentity.Master ? row?.desc1 : row?.desc2) ?? '';
    const words = FriendPetUtil.decorateTips(template, { pet: petName, master: masterName }, TEXT_STYLE);
    this.ui.interactImg.source = GAME_PICTURES + (row?.img ?? '');
    this.ui.interactTips.string = FriendPetUtil.richTxtChangeLine(words, LINE_LENGTH);
    this.reward = reward;
  }

  override close(flag?: boolean): void {
    const { reward } = this;
    this.reward = undefined;
    super.close(flag);
    if (reward) EntityDataParser.Ins.handleClientRewardAndCost(reward, undefined, true, false);
  }
}
