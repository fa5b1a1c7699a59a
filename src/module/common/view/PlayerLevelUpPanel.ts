import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { AudioConfig } from '#extension/audio/AudioConfig';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { GameSpine } from '#extension/game/GameSpine';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ListView } from '#framework/view/list/ListView';
import { MathLabel } from '#framework/view/text/MathLabel';
import type { LevelUpRewardP_PlayerInfo_S2C } from '#proxy/proto/PlayerInfoProto';
import { EntityDataParser } from '../entites/EntityDataParser';

export interface PlayerLevelUpData {
  /** The server's message about the new level, with its reward. */
  s2c: LevelUpRewardP_PlayerInfo_S2C;
  /** Messages about the levels before it that haven't been shown. */
  earlier?: readonly LevelUpRewardP_PlayerInfo_S2C[];
}

const TITLE = 'ui_shengjila';

/** Shows the player's new level and its reward, which is already in the stores. */
export class PlayerLevelUpPanel extends BasePanel<PlayerLevelUpData> {
  override skinName = 'resources/prefabs/view/common/playerLevelUpPanel';
  override stays = 4;
  private readonly ui = this.parts({
    titleEffect: GameSpine,
    oldLevel: Label,
    newLevel: MathLabel,
    reward_gp: Node,
    rewardList: ListView,
  });

  override initRunData({ s2c, earlier = [] }: PlayerLevelUpData): void {
    const { titleEffect, oldLevel, newLevel, reward_gp, rewardList } = this.ui;
    AudioMgr.Ins.playSound(AudioConfig.UI_Leve_Up);
    titleEffect.source = ResPathUtils.getNewUIEffectPath(TITLE);
    titleEffect.play(TITLE, false, true);
    const levels = [...earlier, s2c];
    const previousLevel = levels[0].oldLevel;
    oldLevel.string = String(previousLevel);
    newLevel.setValue(previousLevel);
    newLevel.value = s2c.level;
    const rewards = levels.flatMap(({ clientReward }) => [
      ...(EntityDataParser.Ins.getRewardFromSClientReward(clientReward)?.rewardList.entites ?? []),
    ]);
    reward_gp.active = rewards.length > 0;
    rewardList.setData(rewards.map(({ entity }) => entity));
  }
}
