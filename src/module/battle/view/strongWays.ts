import { BTN_COLOR } from '#core/constant/ClientEnum';
import type { ButtonData } from '#extension/game/CommonButtonComponent';
import { Feature } from '#proxy/proto/CommonProto';
import { i18n } from '#runtime/i18n';

/** A feature that makes the player stronger, suggested after a defeat. */
export interface StrongWay {
  readonly module: Feature;
  readonly picture: string;
  readonly buttonData: ButtonData;
  clickFunc(): void;
}

/** `go` closes the result and opens a feature. */
export function strongWays(go: (feature: Feature) => void): StrongWay[] {
  const way = (module: Feature, label: string, picture: string): StrongWay => ({
    module,
    picture,
    buttonData: { label, color: BTN_COLOR.YELLOW },
    clickFunc: () => go(module),
  });
  return [way(Feature.Hero, i18n('角色'), 'icon/lion'), way(Feature.Equip, i18n('装备'), 'icon/shield')];
}
