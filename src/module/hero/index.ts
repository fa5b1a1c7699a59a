import './HeroDataLoader';
import './HeroEntityParser';
import './figures';
import './views';
import { ownHeroes } from '#component/hero/HeroFormationChangePosItemComp';
import { ownedPieces } from '#module/common/entites/loader/ownedPieces';
import { LoginPart, takeAtLogin } from '#module/common/loginParts';
import { unlockFacts } from '#module/player/unlockRules';
import { HeroModule } from './HeroModule';

takeAtLogin(LoginPart.Hero, ({ heroInfo, heroCommonInfo }) => {
  if (heroInfo) {
    // Removes heroes who were spent by a request whose answer was lost.
    const listed = new Set(heroInfo.heroList.map(({ uuid }) => uuid));
    for (const { uuid } of HeroModule.Ins.heroList) if (!listed.has(uuid)) HeroModule.Ins.removeHero(uuid);
    HeroModule.Ins.onGetHeroInfoRequestR(heroInfo);
  }
  if (heroCommonInfo) HeroModule.Ins.onGetHeroCommonInfoR(heroCommonInfo);
});

unlockFacts.heroLevel = () => Math.max(0, ...HeroModule.Ins.heroList.map(({ level }) => level));

ownHeroes.find = (uuid) => HeroModule.Ins.getHero(uuid);

ownedPieces.hero = {
  find: (uuid) => HeroModule.Ins.getHero(uuid),
  count: (code) => HeroModule.Ins.heroList.filter((hero) => hero.code === code).length,
  isLocked: (uuid) => HeroModule.Ins.getLockType(uuid).locked,
};
