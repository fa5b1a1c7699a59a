import { CreepLO } from '#config/table/CreepLO';
import { AvatarLO, HeroLO } from '#config/table/heroes';
import { nameOf } from '#engine/assets/paths';
import { AudioMgr } from '#extension/audio/AudioMgr';
import { heroFigures } from '#framework/view/model/HeroDynamicModel';
import { RandomUtils } from '#runtime/RandomUtils';
import { loaderOf } from './loaderOf';

/** The hero's row; for an enemy's code, the row of the hero whose looks the enemy has. */
const heroOf = (code: number): HeroLO | undefined =>
  HeroLO.get(code) ?? HeroLO.get(CreepLO.get(code)?.heroId ?? 0);

heroFigures.modelOf = (code) => {
  const hero = heroOf(code);
  return (hero && loaderOf({ code: hero.code })?.model) ?? '';
};

heroFigures.playVoice = (code, model) => {
  const name = nameOf(model);
  const look = code
    ? AvatarLO.get(heroOf(code)?.avatarCode ?? 0)
    : AvatarLO.store.getValues().find((row) => row.model === name);
  const talks = [...(look?.talks ?? [])];
  if (talks.length) AudioMgr.Ins.playVoice(talks[RandomUtils.getRandomInt(0, talks.length - 1)]);
};
