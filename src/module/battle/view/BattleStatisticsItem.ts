import { BaseItem } from '#component/ui/item/BaseItem';
import { AvatarLO } from '#config/table/heroes';
import { ITEM_COLOR_2_FRAME_PLUS } from '#core/constant/ClientEnum';
import { Node } from '#engine/scene/Node';
import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { commonProgressBar } from '#framework/view/widget/commonProgressBar';
import { CommonModule } from '#module/common/CommonModule';
import { CommonModuleEventType } from '#module/common/CommonModuleEventType';
import { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { ColorType, EntityType } from '#proxy/proto/CommonProto';
import { BattleUtils } from '../utils/BattleUtils';
import type { BattleStatisticsItemVo } from './statisticsRows';

const DEFAULT_SUMMONER = 100001;

/** Shows the damage that one fighter has dealt, healed and taken. */
export class BattleStatisticsItem extends BaseItemRender<BattleStatisticsItemVo> {
  private readonly ui = this.parts({
    baseItemNode: BaseItem,
    bg: Node,
    text1: Label,
    text2: Label,
    text3: Label,
    progress1: commonProgressBar,
    progress2: commonProgressBar,
    progress3: commonProgressBar,
  });

  override onLoad(): void {
    super.onLoad();
    this.ui.baseItemNode.isShowNumLabel = false;
    this.ui.baseItemNode.isShowNameLabel = false;
  }

  override onEnable(): void {
    super.onEnable();
    // The cell inside was emptied when the row was disabled.
    this.redraw();
    const button = this.getComponent(GameButton);
    if (!button) return;
    this.onTap(button, () =>
      CommonModule.Ins.dispatchEvent(CommonModuleEventType.OnClickBattleStatisticItem, this.data),
    );
  }

  override dataChanged(): void {
    const { ui, data } = this;
    ui.bg.active = data.index % 2 === 0;
    if (data.heroCode > 0) this.showHero();
    else this.showSummoner();
    show(ui.text1, ui.progress1, data.totalHurt, data.maxHurt);
    show(ui.text2, ui.progress2, data.totalCure, data.maxCure);
    show(ui.text3, ui.progress3, data.totalInjury, data.maxInjury);
  }

  private showHero(): void {
    const { heroCode, heroLevel, dermaCode } = this.data;
    const type = EntityType.EEntityTypeHero;
    const loader = EntityDataLoader.Ins.getDataLoaderByTypeCode(type, heroCode);
    if (loader instanceof HeroDataLoader) {
      loader.showLevel = heroLevel;
      loader.showAvatar = dermaCode;
    }
    this.ui.baseItemNode.loader = loader;
  }

  private showSummoner(): void {
    const { baseItemNode: cell } = this.ui;
    const looks = AvatarLO.get(this.data.dermaCode) ?? AvatarLO.get(DEFAULT_SUMMONER);
    cell.reset();
    cell.ui.icon.source = looks ? ResPathUtils.getShuzhiPath(looks.avatar3) : '';
    cell.ui.frame.source = ITEM_COLOR_2_FRAME_PLUS[ColorType.EColorTypeLegend];
  }
}

function show(label: Label, bar: commonProgressBar, value: number, max: number): void {
  label.string = BattleUtils.dealNumDisplay(value);
  bar.maxValue = max;
  if (max > 0) bar.curValue = value;
  else bar.reset();
}
