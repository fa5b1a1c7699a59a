import type { Triple } from '#config/column/columns';
import { ItemLO } from '#config/table/items';
import { BagModule } from '#module/bag/BagModule';
import { HeroDermaModule } from '#module/hero_derma/HeroDermaModule';
import { SummonerSkinModule } from '#module/summoner/SummonerSkinModule';
import { EntityType } from '#proxy/proto/CommonProto';
import { readJson } from '#runtime/readJson';

/** Whether an item unlocks a skin that the player has already, or the player has that item in the bag. */
export function isOwnedSkin([type, code]: Triple): boolean {
  if (type !== EntityType.EEntityTypeItem) return false;
  const effect: unknown = readJson(ItemLO.get(code)?.effect);
  const [kind, skin] = (Array.isArray(effect) ? effect : []) as readonly unknown[];
  if (kind !== EntityType.EEntityTypeDerma && kind !== EntityType.EEntityTypeSummonerDerma) return false;
  if (BagModule.Ins.getItemNumByID(code) > 0) return true;
  return kind === EntityType.EEntityTypeDerma
    ? Boolean(HeroDermaModule.Ins.checkHasGetSkin(Number(skin)))
    : Boolean(SummonerSkinModule.Ins.checkSkinHasGet(Number(skin)));
}
