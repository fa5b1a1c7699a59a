import type { GuildTranscriptLO } from '#config/table/guild';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { bossFigure } from '../bossFigure';
import { openBossRanks, openWithBoss } from '../bossRanks';
import { GuildModule } from '../GuildModule';

/** A stage in the list of the guild's bosses. */
export interface GuildTranscriptBossInfoItemVo {
  readonly cfg: GuildTranscriptLO;
}

/** Tint of the current boss, and of the others, which show as silhouettes. */
const [CURRENT_TINT, SILHOUETTE_TINT] = ['#ffffff', '#2a1d33'];
const [FRAME, KILLED_FRAME] = ['guild/ui/sl_img_juesekuang2', 'guild/ui/sl_img_juesekuang1'];
const HIDDEN_NAME = '? ? ? ? ? ?';

/** A boss that the guild has beaten, fights now, or will meet later. */
export class GuildTranscriptBossInfoItem extends BaseItemRender<GuildTranscriptBossInfoItemVo> {
  private readonly ui = this.parts({
    root_bg_img: GameSprite,
    now_img: Node,
    model: RoleSpine,
    death_img: Node,
    level_lb: Label,
    boss_name_lb: Label,
    rank_btn: GameButton,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.rank_btn, () => openWithBoss(this.node, this.data.cfg.id, openBossRanks));
  }

  override dataChanged(): void {
    const { ui } = this;
    const { cfg } = this.data;
    const currentId = GuildModule.Ins.getCurBossCfg()?.id;
    const isCurrent = cfg.id === currentId;
    const isKilled = currentId === undefined || cfg.id < currentId;
    const figure = bossFigure(cfg);
    ui.level_lb.string = String(cfg.id);
    ui.boss_name_lb.string = isCurrent || isKilled ? (figure?.name ?? '') : HIDDEN_NAME;
    ui.root_bg_img.source = isKilled ? KILLED_FRAME : FRAME;
    ui.now_img.active = isCurrent;
    ui.death_img.active = isKilled;
    ui.rank_btn.node.active = isCurrent || isKilled;
    ui.model.source = figure?.model ?? '';
    ui.model.color = isCurrent ? CURRENT_TINT : SILHOUETTE_TINT;
    ui.model.play(ROLE_ACTION.DJ, true);
    ui.model.paused = !isCurrent;
  }
}
