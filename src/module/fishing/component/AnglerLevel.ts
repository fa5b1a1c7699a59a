import { FishingExpLO } from '#config/table/fishing';
import { Label } from '#engine/text/Label';
import { BaseComponent } from '#extension/components/BaseComponent';
import { GameButton } from '#extension/game/GameButton';
import { GameSpine } from '#extension/game/GameSpine';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { i18n } from '#runtime/i18n';
import { FishingEventType, FishingModule } from '../FishingModule';
import { FishingLevelView } from '../views';

const GAIN_EFFECT = 'ui_jingyantiao_huode';

/** The angler's level, with a bar of its experience. */
export class AnglerLevel extends BaseComponent {
  static requires = () => GameButton;

  private readonly ui = this.parts({
    lb_level: Label,
    expBar: commonProgressBar,
    barLabel: Label,
    sp_huode: GameSpine,
  });
  /** The level whose experience the bar shows. */
  private level = 0;

  override onEnable(): void {
    super.onEnable();
    const store = FishingModule.Ins;
    const button = this.getComponent(GameButton) as GameButton;
    this.onTap(button, () => UIMgr.Ins.open(FishingLevelView, UILayerType.View));
    this.hear(store, FishingEventType.FishingInfoUpdate, this.draw);
    this.hear(store, FishingEventType.FishingLevelInfoUpdate, this.draw);
    this.hear(store, FishingEventType.FishingExpInfoUpdate, () => {
      this.draw();
      this.showGain();
    });
    this.level = 0;
    this.ui.sp_huode.node.active = false;
    this.draw();
  }

  private draw(): void {
    const info = FishingModule.Ins.fishingInfo;
    if (!info) return;
    const { lb_level, expBar, barLabel } = this.ui;
    const { fishingLevel: level, fishingExp: exp } = info;
    lb_level.string = `${i18n('渔夫等级')}\nLv.${level}`;
    const maxExp = FishingExpLO.get(level)?.exp ?? 0;
    if (!maxExp) expBar.init(1, 1);
    else if (level !== this.level) expBar.init(exp, maxExp);
    else if (exp !== expBar.curValue) expBar.curValue = exp;
    if (!maxExp) barLabel.string = i18n('已满级');
    this.level = level;
  }

  private showGain(): void {
    const { sp_huode } = this.ui;
    sp_huode.node.active = true;
    sp_huode.source = `fishing/spine/${GAIN_EFFECT}/${GAIN_EFFECT}`;
    sp_huode.playOnce(GAIN_EFFECT, () => {
      sp_huode.node.active = false;
    });
  }
}
