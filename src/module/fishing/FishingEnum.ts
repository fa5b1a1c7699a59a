import { ColorType } from '#proxy/proto/CommonProto';

const frame = (n: number) => `fishing/frame/dy_img_tjdi${n}`;

/** Colour of a fish's name on dark ground, and the frame of its picture. */
export const FISH_COLOR_CONFIG: Readonly<Partial<Record<number, { color: string; colorIcon: string }>>> = {
  [ColorType.EColorTypeWhite]: { color: '#ffffff', colorIcon: frame(1) },
  [ColorType.EColorTypeGreen]: { color: '#a2c636', colorIcon: frame(1) },
  [ColorType.EColorTypeBlue]: { color: '#84cbe9', colorIcon: frame(2) },
  [ColorType.EColorTypePurple]: { color: '#f788f0', colorIcon: frame(3) },
  [ColorType.EColorTypeOrange]: { color: '#f47a5e', colorIcon: frame(4) },
  [ColorType.EColorTypeRed]: { color: '#ff6f77', colorIcon: frame(5) },
  [ColorType.EColorTypeLegend]: { color: '#fff498', colorIcon: frame(6) },
};

/** Keys of the saved settings of auto fishing. */
export enum FishingHostSwitchType {
  ColorType = 0,
}
