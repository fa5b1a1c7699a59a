import { ConfigParser } from '#config/ConfigParser';
import { PreloadConfigParser } from '#config/PreloadConfigParser';
import { HeroLO } from '#config/table/heroes';
import { BinaryReader } from '#framework/runtime/codec/BinaryReader';
import { QuickLZ } from '#framework/runtime/codec/QuickLZ';
import { NoticeMgr } from '#framework/service/notice/NoticeMgr';
import { HeroModule } from '#module/hero/HeroModule';
import { registerHeroNotices } from '#module/hero/heroNotices';
import { NoticeType } from '#module/notice/NoticeType';
import { Hero_GameDef_S2C } from '#proxy/proto/GameDefProto';
import { mainFile, preloadFile } from '#tables/format/files';
import constants from '#tables/game/constants';
import heroes from '#tables/game/heroes';
import items from '#tables/game/items';
import { median, type Ratio, ratioOf } from '../compare';
import '#module/bag/index';
import '#module/common/index';
import '#module/hero/index';

/** Milliseconds that all red dots may take after a change. */
const LIMIT = 2;
const HEROES = 300;
const CHANGES = 2000;
const header = { version: 1, branch: 'bench' };

function readerOf(file: Uint8Array): BinaryReader {
  const reader = new BinaryReader();
  reader.init(QuickLZ.decompress(file));
  return reader;
}

/** A collector's heroes, one of whom has changed: every dot that this may switch is tested again. */
export function benchDots(): Ratio {
  new ConfigParser().writeBinaryDataWhenRead(readerOf(mainFile(header, [...heroes, ...items])));
  new PreloadConfigParser().writeBinaryDataImmediately(readerOf(preloadFile(header, constants)));
  const forms = HeroLO.store.getValues().filter(({ isShow }) => isShow);
  const list = Array.from({ length: HEROES }, (_, i) => {
    const { code, initStar: starLevel } = forms[(i * 37) % forms.length];
    const pos = i < 5 ? i + 1 : 0;
    const values = { uuid: `${i}`, code, level: 50, sectionLevel: 4, starLevel, pos };
    return Object.assign(new Hero_GameDef_S2C(), values);
  });
  const store = HeroModule.Ins;
  store.addHeroList(list);
  registerHeroNotices(store);
  const times = Array.from({ length: CHANGES }, (_, i) => {
    const start = performance.now();
    store.addHero(list[i % HEROES]);
    NoticeMgr.Ins.isNoticeShow(NoticeType.HeroMenu);
    return performance.now() - start;
  });
  return ratioOf(`red dots of ${HEROES} heroes after a change / ${LIMIT} ms`, median(times), LIMIT);
}
