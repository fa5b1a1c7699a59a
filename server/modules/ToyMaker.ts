import * as ToyMakerProto from '#proxy/proto/ToyMakerProto';
import { claimGrade, makerInfo, makeToys } from '../game/gear/toyMaker';
import { handlers } from '../game/handlers';

export default handlers(ToyMakerProto, {
  GetToyMakerInfo: makerInfo,
  MakeToy: (player, { entryCode }) => makeToys(player, entryCode),
  GetGradeReward: (player, { grade }) => claimGrade(player, grade),
});
