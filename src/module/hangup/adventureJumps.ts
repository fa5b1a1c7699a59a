import { JumpMgr } from '#framework/service/JumpMgr';
import { UILayerType } from '#framework/view/UIEnums';
import { UIMgr } from '#framework/view/UIMgr';
import { CommonModule } from '#module/common/CommonModule';
import { Feature } from '#proxy/proto/CommonProto';
import { HangupOfflineRewardView, HangupTorchView } from './views';

const toAdventure = () => CommonModule.Ins.switchMainState(Feature.Risk, true);

const jumps: readonly (readonly [Feature, () => void])[] = [
  [Feature.HangUpSystem, toAdventure],
  [
    Feature.Ranking,
    () => {
      toAdventure();
      UIMgr.Ins.open('CommonRankAndRewardPanel', UILayerType.View, { configName: 'GuajiRankView' });
    },
  ],
  [
    Feature.HangUpSystemEarn,
    () => {
      toAdventure();
      UIMgr.Ins.open(HangupOfflineRewardView, UILayerType.View);
    },
  ],
  [
    Feature.HangUpSystemTurret,
    () => {
      toAdventure();
      UIMgr.Ins.open(HangupTorchView, UILayerType.View);
    },
  ],
];

/** Adds the jumps to the adventure and its screens. */
export function addAdventureJumps(): void {
  for (const [feature, jump] of jumps) JumpMgr.Ins.addModuleJumpConfig(feature, jump);
}
