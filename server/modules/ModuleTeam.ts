import * as ModuleTeamProto from '#proxy/proto/ModuleTeamProto';
import { handlers } from '../game/handlers';
import { changeFeatureTeam, featureTeamInfo } from '../game/heroes/featureTeams';

export default handlers(ModuleTeamProto, {
  GetModuleTeamInfo: (player, { moduleId }) => featureTeamInfo(player, moduleId),
  ChangeModuleHeroList: (player, { moduleId, heroList }) => changeFeatureTeam(player, moduleId, heroList),
});
