import { Label } from '#engine/text/Label';
import { GameButton } from '#extension/game/GameButton';
import { BasePanel } from '#framework/view/base/BasePanel';
import { ScrollerListComponent } from '#framework/view/list/ScrollerListComponent';
import { PopMgr } from '#framework/view/PopMgr';
import type { Magical_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { i18n } from '#runtime/i18n';
import { canRaiseStar } from '../food';
import type { StarFood } from '../items/MagicalUpStarItemSelectPanelItem';
import { MagicalModule, MagicalModuleEventType } from '../MagicalModule';
import { leastFirst } from '../order';
import { type ChosenUnits, chosenOf, stillHeld, unitKey } from '../StarChoice';

type Magical = Magical_GameDef_S2C;

export interface StarFoodData {
  chooseMap: ChosenUnits;
  magicalCode: number;
  needNum: number;
  /** Uuid of the artifact that is raised. */
  excludeUuid: string;
  onMapUpdate: (units: ChosenUnits, last: Magical | undefined) => void;
}

/** Chooses what is spent on a star: star stones, and untrained artifacts of the same kind. */
export class MagicalUpStarItemSelectPanel extends BasePanel<StarFoodData> {
  override skinName = 'magical/prefabs/magicalUpStarItemSelectView';
  private readonly ui = this.parts({
    ScrollView: ScrollerListComponent,
    numTxt: Label,
    confirmBtn: GameButton,
  });
  private params!: StarFoodData;
  private units: ChosenUnits = new Map();
  private last: Magical | undefined;

  override initRunData(params: StarFoodData): void {
    this.params = params;
    this.units = new Map(params.chooseMap);
    this.last = [...this.units.values()].at(-1);
    this.ui.ScrollView.setData(this.rows());
    this.drawNum();
  }

  override addEvents(): void {
    this.onTap(this.ui.confirmBtn, this.onConfirm);
    this.hear(MagicalModule.Ins, MagicalModuleEventType.MagicalListUpdate, () => {
      this.units = stillHeld(this.units, this.params.magicalCode);
      this.draw();
    });
  }

  private draw(): void {
    this.ui.ScrollView.setData(this.rows(), { keepPlace: true });
    this.drawNum();
  }

  private drawNum(): void {
    this.ui.numTxt.string = i18n`需放入神器：${this.units.size}/${this.params.needNum}`;
  }

  /** Artifacts that can't be used, because they are trained or worn, come last. */
  private rows(): (StarFood & { alterOptiId: string })[] {
    const { magicalCode: code, excludeUuid } = this.params;
    const isFree = (record: Magical) => canRaiseStar(code, record);
    return [...MagicalModule.Ins.uuid2MagicalMap.values()]
      .filter((record) => record.uuid !== excludeUuid && (isFree(record) || record.code === code))
      .sort((a, b) => Number(isFree(b)) - Number(isFree(a)) || leastFirst(a, b))
      .map((magicalInfo) => ({
        uuid: magicalInfo.uuid,
        alterOptiId: magicalInfo.uuid,
        magicalInfo,
        selected: chosenOf(this.units, magicalInfo.uuid),
        onSelect: (_, record) => this.toggle(record),
      }));
  }

  /** Chooses as many units of the record as are still missing, or removes all of its chosen units. */
  private toggle(record: Magical): void {
    const { magicalCode, needNum } = this.params;
    const { uuid, num } = record;
    const units = new Map(this.units);
    const missing = needNum - units.size;
    if (chosenOf(this.units, uuid)) {
      for (const key of this.units.keys()) if (key.startsWith(`${uuid}#`)) units.delete(key);
    } else if (!canRaiseStar(magicalCode, record)) {
      PopMgr.Ins.show(i18n('已佩戴或已培养的神器不能作为材料'));
      return;
    } else if (missing <= 0) {
      PopMgr.Ins.show(i18n('已选满'));
      return;
    } else {
      for (let place = 0; place < Math.min(missing, num); place++) units.set(unitKey(uuid, place), record);
      this.last = record;
    }
    this.units = units;
    this.draw();
  }

  private onConfirm(): void {
    this.params.onMapUpdate(this.units, this.last);
    this.close();
  }
}
