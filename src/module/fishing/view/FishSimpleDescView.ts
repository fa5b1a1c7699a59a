import { FishLO, FishTypeLO } from '#config/table/fishing';
import { GeneralConfig } from '#core/constant/GeneralConfig';
import { Label } from '#engine/text/Label';
import { GameSprite } from '#extension/game/GameSprite';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ColorType } from '#proxy/proto/CommonProto';
import { tankGifts } from '#rules/fishing/tank';
import { i18n, listed } from '#runtime/i18n';
import { FISH_COLOR_CONFIG } from '../FishingEnum';
import { FishingModule } from '../FishingModule';

/** The attributes that a kind of fish adds in the tank, and the longest one that the player has caught. */
export class FishSimpleDescView extends BasePanel<{ fishCode: number }> {
  override skinName = 'fishing/prefabs/fishSimpleDescView';
  private readonly ui = this.parts({
    title_lb: Label,
    img_color: GameSprite,
    img_icon: GameSprite,
    lb_type: Label,
    lb_desc_1: Label,
    lb_desc_2: Label,
  });

  override initRunData(data?: { fishCode: number }): void {
    const row = data && FishLO.get(data.fishCode);
    if (!row) return;
    const { ui } = this;
    const look = FISH_COLOR_CONFIG[row.color] ?? FISH_COLOR_CONFIG[ColorType.EColorTypeLegend];
    ui.title_lb.string = i18n(row.name);
    ui.img_color.source = look?.colorIcon ?? '';
    ui.img_icon.source = ResPathUtils.getShuzhiPath(row.icon);
    ui.lb_type.string = i18n(FishTypeLO.get(row.type)?.name ?? row.typeName);
    const attributes = Object.keys(tankGifts(row.code)).map((type) =>
      GeneralConfig.getAttrName(Number(type)),
    );
    const record = FishingModule.Ins.fishingHistoryInfoMap.get(row.code)?.maxSize ?? 0;
    ui.lb_desc_1.string = [
      i18n('属性加成: ${0}', listed(attributes) || i18n('无')),
      i18n('历史最高记录: ${0}', record ? i18n('${0}cm', record / 100) : i18n('无')),
    ].join('\n');
    ui.lb_desc_2.string = i18n(row.desc2);
  }
}
