import * as BattleFormationProto from '#proxy/proto/BattleFormationProto';
import { enrich } from '../game/dev/richPlayer';
import { handlers } from '../game/handlers';
import { allTeams, changeTeam, chooseTeam, fillFirstTeam } from '../game/heroes/numberedTeams';

enrich('BattleFormation', fillFirstTeam);

export default handlers(BattleFormationProto, {
  GetBattleFormationInfo: allTeams,
  ChooseBattleFormationTeam: (player, { moduleId, teamId }) => chooseTeam(player, moduleId, teamId),
  ModifyBattleFormationTeam: (player, { teamId, heroList }) => changeTeam(player, teamId, heroList),
});
