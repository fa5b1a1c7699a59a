import { amountsOf } from '#config/column/rewards';
import { CanyonAchievementLO, CanyonLO } from '#config/table/dungeons';
import { Feature } from '#proxy/proto/CommonProto';
import { type CanyonTalent, drawTalents, learn, talentSkill, talentsEarned } from '#rules/canyon/talents';
import { canyonTries } from '#rules/canyon/tries';
import { isCanyonDay, lastWave, sweptWaves } from '#rules/canyon/waves';
import { enemiesOf } from '#rules/fight/index';
import { dailyPastime } from '../pastime';

/** Talents, the favourite first: attack, damage, defence, critical chance, speed, healing, dodging, parry. */
const TALENT_ORDER = [1, 8, 2, 4, 3, 6, 7, 5];

/** The player guards the canyon with the main team until the tries are used up, and sweeps on Mondays. */
export default dailyPastime(Feature.Canyon, (player) => {
  let week = -1;
  let beaten = 0;
  let record = 0;
  let known: CanyonTalent[] = [];
  const pay = (wave: number) => {
    player.wallet.add(amountsOf(CanyonLO.get(wave)?.fixedRewards));
    player.wallet.add(CanyonAchievementLO.get(wave)?.rewards ?? []);
  };
  const learnAll = () => {
    for (
      let count = known.reduce((sum, { level }) => sum + level, 0);
      count < talentsEarned(beaten);
      count++
    ) {
      const offers = drawTalents(known, player.random);
      const [best] = offers.sort((a, b) => TALENT_ORDER.indexOf(a.subType) - TALENT_ORDER.indexOf(b.subType));
      known = learn(known, best.subType);
    }
  };
  return () => {
    const { day } = player;
    if (!isCanyonDay((day % 7) + 1)) return;
    if (week !== Math.floor(day / 7)) {
      week = Math.floor(day / 7);
      record = Math.max(record, beaten);
      beaten = 0;
      known = [];
      if (day % 7 === 0) while (beaten < sweptWaves(record)) pay(++beaten);
      learnAll();
    }
    for (let tries = canyonTries(); tries > 0 && beaten < lastWave(); ) {
      const wave = CanyonLO.get(beaten + 1);
      const team = player.team.fighters().map((hero) => {
        return { ...hero, skills: [...hero.skills, ...known.map(talentSkill)] };
      });
      if (!player.fight(enemiesOf(wave), { rounds: wave?.battleRound, team }).isWon) tries--;
      else {
        pay(++beaten);
        learnAll();
      }
    }
    player.reached.canyon = beaten;
  };
});
