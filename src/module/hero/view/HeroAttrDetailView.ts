import type { HeroAttrItemData } from '#component/attr/HeroAttrItemComponent';
import { ATTR_CONFIG } from '#core/constant/ClientEnum';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { Attr, AttrForm } from '#proxy/proto/BattleProto';
import type { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { EHeroEventType, HeroModule } from '../HeroModule';

/** Height of a row with the gap below it. */
const ROW_HEIGHT = 52;
/** Height of the panel without its rows. */
const FRAME_HEIGHT = 106;
const MAX_HEIGHT = 1000;
/** The number under which the screen names an attribute. Heroes store their rates under the plain numbers. */
const shownType = (type: number) =>
  type > Attr.Anger && type < AttrForm.Share ? type + AttrForm.Share : type;

/** Panel with all attributes of a hero. */
export class HeroAttrDetailView extends BasePanel<{ heroPB: Hero_GameDef_S2C }> {
  override skinName = 'hero/prefabs/heroAttrDetailView';
  private readonly ui = this.parts({ attrs: ScrollerListComponent });

  override initRunData({ heroPB }: { heroPB: Hero_GameDef_S2C }): void {
    this.draw(heroPB);
    // A level-up may be answered after the panel has opened.
    this.hear(HeroModule.Ins, EHeroEventType.HeroListUpdate, () => {
      const hero = HeroModule.Ins.getHero(heroPB.uuid);
      if (hero) this.draw(hero);
    });
  }

  private draw({ attr }: Hero_GameDef_S2C): void {
    const { attrs } = this.ui;
    const shownAttrs = Array.from(attr, ([type, value]) => [shownType(type), value] as const).filter(
      ([type, value]) => ATTR_CONFIG[type] && value > 0,
    );
    this.root.height = Math.min(MAX_HEIGHT, FRAME_HEIGHT + ROW_HEIGHT * shownAttrs.length);
    const lines = shownAttrs
      .sort(([a], [b]) => a - b)
      .map(([type, value], i): HeroAttrItemData => {
        return { type, value, toFixed: 2, formatValue: true, showBackgroung: i % 2 === 0 };
      });
    attrs.setData(lines);
  }
}
