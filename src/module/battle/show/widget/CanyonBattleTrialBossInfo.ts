import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import type { BattleData } from '#framework/battle/data/BattleDataDefine';
import { BattleBaseWidget } from '#framework/battle/model/BattleBaseWidget';
import { ListView } from '#framework/view/list/ListView';
import { i18n } from '#runtime/i18n';
import { BattleModule } from '../../BattleModule';

/** Shows the canyon's wave, the team's talents, and the number of waves until the next boss. */
export class CanyonBattleTrialBossInfo extends BattleBaseWidget {
  private readonly ui = this.parts({
    waveLabel: Label,
    talents: ListView,
    nextBoss: Node,
    nextBossHead: GameSprite,
    nextBossWaves: Label,
  });

  override onBattleDataChanged({ uuid }: BattleData): void {
    const {
      wave = 0,
      talents = [],
      nextBoss,
    } = BattleModule.Ins.getCustomParamsByBattleUUID(uuid)?.args ?? {};
    const { ui } = this;
    ui.waveLabel.string = wave ? i18n('第${0}波', wave) : '';
    ui.talents.setData(talents);
    ui.nextBoss.active = nextBoss !== undefined;
    if (!nextBoss) return;
    ui.nextBossHead.source = nextBoss.icon;
    ui.nextBossWaves.string = nextBoss.waves > 0 ? i18n('${0}波后@head', nextBoss.waves) : i18n('来了');
  }
}
