import { EntityDataLoader } from '#framework/service/entity/EntityDataLoader';
import { samples } from '#framework/view/samples';
import { HeroModule } from '#module/hero/HeroModule';
import { EntityType } from '#proxy/proto/CommonProto';
import type { RuneDataLoader } from './RuneDataLoader';
import { RuneModule } from './RuneModule';
import { attrRows, valuesOf } from './runeValues';
import * as views from './views';

const runes = () => RuneModule.Ins.runeList;
const wornRune = () => runes().find(({ heroUuid }) => heroUuid);
const wearer = () => wornRune()?.heroUuid ?? HeroModule.Ins.heroList[0].uuid;

function unwornRune(): RuneDataLoader {
  const [{ code, uuid, num }] = runes().filter(({ heroUuid }) => !heroUuid);
  const thing = { type: EntityType.EEntityTypeRune, code, uuid, num };
  return EntityDataLoader.Ins.getDataLoader(thing) as RuneDataLoader;
}

export default samples(views, {
  HeroRuneSubView: () => ({ myHeroUuid: wearer() }),
  HeroRuneAttrDetailView: () => attrRows(runes().slice(0, 12).flatMap(valuesOf).slice(0, 4)),
  RuneSelectView: () => ({ pos: wornRune()?.pos ?? 1, runeData: wornRune(), heroUUid: wearer() }),
  RuneReSolveView: () => ({ itemInfo: unwornRune() }),
});
