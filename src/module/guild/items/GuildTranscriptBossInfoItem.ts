import type { GuildTranscriptLO } from '#config/table/guild';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { BtnEventType, GameButton } from '#extension/game/GameButton';
import { GameSprite } from '#extension/game/GameSprite';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { ROLE_ACTION } from '#framework/view/model/ROLE_ACTION';
import { RoleSpine } from '#framework/view/model/RoleSpine';
import { bossFigure } from '../bossFigure';
import { openBossRanks } from '../bossRanks';
import { GuildModule } from '../GuildModule';

/** A stage in the list of the guild's bosses. */
export interface GuildTranscriptBossInfoItemVo {
  readonly cfg: GuildTranscriptLO;
}

/** Only who is fought now is seen: of the others there are shapes. */
const [FACE, SHAPE] = ['#ffffff', '#2a1d33'];
const [FRAME, PASSED_FRAME] = ['guild/ui/sl_img_juesekuang2', 'guild/ui/sl_img_juesekuang1'];
const NOBODY_KNOWS = '? ? ? ? ? ?';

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
    this.hear(this.ui.rank_btn, BtnEventType.OnTouchTap, () =>
      GuildModule.Ins.getGuildTranscriptBossInfoById(this.data.cfg.id, openBossRanks),
    );
  }

  override dataChanged(): void {
    const { ui } = this;
    const { cfg } = this.data;
    const now = GuildModule.Ins.getCurBossCfg()?.id;
    const isNow = cfg.id === now;
    const isPassed = now === undefined || cfg.id < now;
    const figure = bossFigure(cfg);
    ui.level_lb.string = String(cfg.id);
    ui.boss_name_lb.string = isNow || isPassed ? (figure?.name ?? '') : NOBODY_KNOWS;
    ui.root_bg_img.source = isPassed ? PASSED_FRAME : FRAME;
    ui.now_img.active = isNow;
    ui.death_img.active = isPassed;
    ui.rank_btn.node.active = isNow || isPassed;
    ui.model.source = figure?.model ?? '';
    ui.model.color = isNow ? FACE : SHAPE;
    ui.model.play(ROLE_ACTION.DJ, true);
    ui.model.paused = !isNow;
  }
}
