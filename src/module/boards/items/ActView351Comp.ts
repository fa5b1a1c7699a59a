import { HeroLO } from '#config/table/heroes';
import { NumberFormatUtils } from '#core/utils/NumberFormatUtils';
import { Label } from '#engine/text/Label';
import { CommonButtonComponent } from '#extension/game/CommonButtonComponent';
import { GameSprite } from '#extension/game/GameSprite';
import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { EntityGetWayType } from '#framework/service/entity/EntityTypes';
import { BaseItemRender } from '#framework/view/list/BaseItemRender';
import { HeroDynamicModel } from '#framework/view/model/HeroDynamicModel';
import { ActivityModule } from '#module/activity/ActivityModule';
import { openOrder } from '#module/exchange/openOrder';
import type { BulkOrder } from '#module/exchange/view/Actview88UseView';
import type { HeroDataLoader } from '#module/hero/HeroDataLoader';
import { HeroModule } from '#module/hero/HeroModule';
import { loaderOf } from '#module/hero/loaderOf';
import { ActivityType } from '#proxy/proto/ActivityProto';
import { flowers } from '#rules/activities/flowers';
import { i18n } from '#runtime/i18n';

export interface ActView351Row {
  readonly rank: number;
  readonly heroCode: number;
  /** Number of flowers from all players. */
  readonly num: number;
}

const CODE = ActivityType.ValentineSendFlowers;
const MAX_AMOUNT = 99_999;
const PODIUM_PLACES = 3;

/** A hero in the ranking by flowers, on the podium or in the list below it, with a button to give more. */
export class ActView351Comp extends BaseItemRender<ActView351Row> {
  private readonly ui = this.parts({ num_lb: Label, nameLb: Label, flowerButton: CommonButtonComponent });
  private readonly more = this.optionalParts({
    rank: Label,
    roleSpine: HeroDynamicModel,
    icon: GameSprite,
  });

  override onEnable(): void {
    super.onEnable();
    this.onTap(this.ui.flowerButton, this.btnCallBack);
  }

  override dataChanged(): void {
    const { ui, more } = this;
    const { rank, num } = this.data;
    const hero = this.hero;
    const count = NumberFormatUtils.formatNumStyle1(num);
    ui.num_lb.string = rank <= PODIUM_PLACES ? i18n`数量:${count}` : count;
    ui.nameLb.string = hero?.name ?? '';
    if (more.rank) more.rank.string = String(rank);
    if (more.icon) more.icon.source = hero?.icon ?? '';
    if (more.roleSpine) more.roleSpine.model = hero?.model ?? '';
  }

  /** Data of the hero, in the skin that the player's own hero of this kind wears. */
  private get hero(): HeroDataLoader | undefined {
    const { heroCode } = this.data;
    const hero = loaderOf({ code: heroCode });
    const ownHero = HeroModule.Ins.getHeroBySubType(HeroLO.get(heroCode)?.subType ?? 0);
    if (hero) hero.showAvatar = ownHero?.dermaCode ?? 0;
    return hero;
  }

  private btnCallBack(): void {
    const order = this.getDataList();
    if (order && EntityDataLoader.Ins.checkEnough(order.ext, true, EntityGetWayType.Panel)) {
      // Flowers for other heroes may still be on their way.
      openOrder(order, undefined, { id: this.data.heroCode });
    }
  }

  /** Undefined until the activity's data arrive. */
  private getDataList(): BulkOrder | undefined {
    const { flower: [flower] = [], thanks = [] } = ActivityModule.Ins.read(CODE, flowers)?.config ?? {};
    if (!flower) return undefined;
    const { heroCode: id } = this.data;
    const singleFlower = [[flower[0], flower[1], 1]] as const;
    return {
      activityCode: CODE,
      key: 0,
      max: MAX_AMOUNT,
      rewards: thanks.length ? thanks : singleFlower,
      ext: singleFlower,
      btn_buyText: i18n('赠送'),
      tittleText: this.hero?.name,
      showResourseBar: true,
      showAdd10: true,
      buyFun_Actview88UseView: (num) =>
        ActivityModule.Ins.doCommonOperation({ code: CODE, jsonArgs: JSON.stringify({ id, num }) }),
    };
  }
}
