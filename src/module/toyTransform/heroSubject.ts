import type { Pair } from '#config/column/columns';
import { HeroModule } from '#module/hero/HeroModule';
import { HeroTransformModule } from '#module/heroTransform/HeroTransformModule';
import { NoticeType } from '#module/notice/NoticeType';
import { EntityType, Feature } from '#proxy/proto/CommonProto';
import { valuesAtSection } from '#rules/growth/heroAttributes';
import { transformGifts, transformRow, transformRows } from '#rules/growth/transforms';
import { i18n } from '#runtime/i18n';
import { readJson } from '#runtime/readJson';
import { attributeRows, type Subject } from './Subject';

/** Attributes of a transform level, for the highest section of all heroes, as the hero itself may be untrained. */
function attributesAt(code: number, level: number): Pair[] {
  const sections = HeroModule.Ins.heroList.map(({ sectionLevel }) => sectionLevel);
  return valuesAtSection(transformGifts(code, level), Math.max(0, ...sections));
}

/** Heroes who can be transformed: common ones with all their stars, one at a time. */
export const heroSubject: Subject = {
  tab: '英雄',
  notice: NoticeType.HeroTransform,
  help: Feature.HeroTransform,
  empty: ['还没有可以变身的英雄', '满星的普通英雄可以变身'],

  isOpen: () => HeroTransformModule.Ins.checkIsOpenTransform(),

  things: () =>
    HeroModule.Ins.heroList
      .filter(({ code }) => transformRow(code, 1))
      .sort((a, b) => b.transformLevel - a.transformLevel || a.code - b.code)
      .map((originData) => {
        const { code, uuid } = originData;
        return { type: EntityType.EEntityTypeHero, code, uuid, num: 1, originData };
      }),

  treatmentOf(uuid) {
    const hero = HeroModule.Ins.getHero(uuid);
    if (!hero) return undefined;
    const { code, transformLevel: level = 0 } = hero;
    const next = transformRow(code, level + 1);
    const base = { level, top: transformRows(code).length - 1 };
    if (!next) return { ...base, attributes: attributeRows(attributesAt(code, level)) };
    const { waiting, secondsLeft } = HeroTransformModule.Ins;
    const isInProgress = waiting === uuid;
    const other = !isInProgress && HeroModule.Ins.getHero(waiting);
    return {
      ...base,
      attributes: attributeRows(attributesAt(code, level), attributesAt(code, level + 1)),
      costs: readJson(next.costs),
      action: isInProgress ? '完成变身' : '开始变身',
      isClosed: isInProgress ? secondsLeft > 0 : Boolean(waiting),
      ...(other && { note: i18n('${0}正在变身', HeroModule.Ins.getHeroNameFromCode(other.code)) }),
    };
  },

  act(uuid) {
    const heroes = HeroTransformModule.Ins;
    if (heroes.waiting === uuid) heroes.finish();
    else heroes.start(uuid);
  },
};
