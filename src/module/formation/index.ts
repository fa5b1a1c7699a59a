import './TeamFormationModule';
import './views';
import { teamGear } from '#module/heroEquip/wornGear';
import { teamRunes } from '#module/rune/teamRunes';
import { BattleFormationModule } from './BattleFormationModule';

teamGear.hero = (teamId, heroUuid) => BattleFormationModule.Ins.getTeamHero(teamId, heroUuid);
teamGear.equips = (teamId, heroUuid) => BattleFormationModule.Ins.getTeamHeroMainEquips(teamId, heroUuid);
teamRunes.uuids = (teamId, heroUuid) => BattleFormationModule.Ins.getTeamHeroMainRuneUuids(teamId, heroUuid);
teamRunes.byTeam = () => BattleFormationModule.Ins.runesByTeam;
teamRunes.reload = () => BattleFormationModule.Ins.refresh();
teamRunes.putDownAll = (teamId, heroUuid) =>
  BattleFormationModule.Ins.teamHeroPutDownAllRune(teamId, heroUuid);
