import { gear } from '#module/gear/gear';
import type {
  Equip_GameDef_S2C,
  HeroArtifact_GameDef_S2C,
  Magical_GameDef_S2C,
} from '#proxy/proto/GameDefProto';

export enum HeroEquipMainViewEquipItemStyle {
  Equip = 0,
  Toy = 1,
  Magical = 2,
}
import Style = HeroEquipMainViewEquipItemStyle;

export interface EquipSlot {
  type: Style.Equip;
  heroUuid: string;
  euqipInfo: Equip_GameDef_S2C;
}

interface WornSlot<Piece> {
  heroUuid: string;
  onClickPutOnBtn: () => void;
  onClickPutDownBtn: (piece: Piece) => void;
}
export interface ToySlot extends WornSlot<HeroArtifact_GameDef_S2C> {
  type: Style.Toy;
  artifactInfo?: HeroArtifact_GameDef_S2C;
}
export interface MagicalSlot extends WornSlot<Magical_GameDef_S2C> {
  type: Style.Magical;
  magicalInfo?: Magical_GameDef_S2C;
}

/** A gear slot of a hero: for a piece of equipment, the toy or the magic artifact. */
export type GearSlot = EquipSlot | ToySlot | MagicalSlot;

/** What this screen shows for toys and for magic artifacts. */
export const wornKinds = {
  [Style.Toy]: {
    choose: '玩具选择',
    none: '暂无玩具穿戴',
    picture: 'heroEquip/ui/mainView/toy_icon_07',
    selectView: 'ToySelectView',
    gear: gear.toy,
  },
  [Style.Magical]: {
    choose: '神器选择',
    none: '暂无神器穿戴',
    picture: 'heroEquip/ui/mainView/magical_icon_607',
    selectView: 'MagicalSelectPanel',
    gear: gear.magical,
  },
} as const;
