import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type { RuneDataLoader } from './RuneDataLoader';
import { RuneModule } from './RuneModule';
import { attrRows, valuesOf } from './runeValues';
import * as views from './views';

const runes = () => RuneModule.Ins.runeList;
const worn = () => runes().find(({ heroUuid }) => heroUuid);
const wearer = () => worn()?.heroUuid ?? HeroModule.Ins.heroList[0].uuid;

function free(): RuneDataLoader {
  const [{ code, uuid, num }] = runes().filter(({ heroUuid }) => !heroUuid);
  const thing = { type: EntityType.EEntityTypeRune, code: Number(code), uuid, num: Number(num) };
  return EntityDataLoader.Ins.getDataLoader(thing) as RuneDataLoader;
}

export default samples(views, {
  HeroRuneSubView: () => ({ myHeroUuid: wearer() }),
  HeroRuneAttrDetailView: () => attrRows(runes().slice(0, 12).flatMap(valuesOf).slice(0, 4)),
  RuneSelectView: () => ({ pos: worn()?.pos ?? 1, runeData: worn(), heroUUid: wearer() }),
  RuneReSolveView: () => ({ itemInfo: free() }),
});
