import type { Point } from '#engine/math/geometry';
import type { Node } from '#engine/scene/Node';
import { UIMgr } from '#framework/view/UIMgr';
import { BTN_ID } from '#module/main/MainBtnConfig';
import { GuideTouchAreaCircle, GuideTouchAreaRect } from '../vos/GuideTouchArea';
import { int, number, type Vocabulary } from './arguments';
import { areaOf, childAt, elementOf, positionOf, toGuide, wholeScreen } from './places';

/** Methods that screens offer to the tutorial. Screens are found by name, so that their code isn't loaded for it. */
interface Hooks {
  getEntryIcon(id: BTN_ID): Node | null;
  getBattleRoleWorldPos(): Point;
  getHeroLevelBtn(code: number): Node | null;
  getItemByCfgCode(code: number): Node | undefined;
  getItem(itemCode: number): Node | undefined;
}

/** An open screen with its methods for the tutorial, each of which may be missing. */
export const findScreen = <H extends object = Hooks>(name: string): Partial<H> | undefined =>
  UIMgr.Ins.getView(name) as unknown as Partial<H> | undefined;

const emptyArea = () => new GuideTouchAreaRect({ x: 0, y: 0 }, 0, 0);

/** Functions that find things on the screens. */
export const finders: Vocabulary = {
  getUiElm: ([owner, name]) => elementOf(owner, String(name)),
  getUiElmPos: ([owner, name]) => positionOf(elementOf(owner, String(name))),
  getUiElmRect: ([owner, name]) => {
    // Positions are wrong while the screen still moves.
    const isMoving = findScreen<{ isPlayingAnimation: boolean }>(String(owner))?.isPlayingAnimation;
    return (!isMoving && areaOf(elementOf(owner, String(name)))) || emptyArea();
  },
  getRectByNode: ([node]) => areaOf(node),
  getUiElmInChirlren: ([node, index]) => childAt(node, int(index)),
  getUiElmPosInChirlren: ([node, index]) => positionOf(childAt(node, int(index))),
  getUiElmRectInChirlren: ([node, index]) => areaOf(childAt(node, int(index))),
  getRect: ([position, width, height, dx, dy]) => {
    if (!position) return undefined;
    const { x, y } = toGuide(position as Point);
    return new GuideTouchAreaRect({ x: x + number(dx), y: y + number(dy) }, number(width), number(height));
  },
  getCircle: ([position, radius, dx, dy]) => {
    if (!position) return undefined;
    const { x, y } = position as Point;
    return new GuideTouchAreaCircle({ x: x + number(dx), y: y + number(dy) }, number(radius));
  },
  getRectByLine: ([from, to, dx, dy, pad]) => {
    if (!from || !to) return undefined;
    const [a, b, room] = [from as Point, to as Point, number(pad)];
    const centre = { x: (a.x + b.x) / 2 + number(dx), y: (a.y + b.y) / 2 + number(dy) };
    const [width, height] = [Math.abs(a.x - b.x) + 2 * room, Math.abs(a.y - b.y) + 2 * room];
    return new GuideTouchAreaRect(centre, width, height, room);
  },
  getScreen: ([isValid]) => Object.assign(wholeScreen(), { valid: int(isValid) === 1 }),
  getHangupViewEntryBtn: ([name]) =>
    findScreen('HangUpView')?.getEntryIcon?.(BTN_ID[String(name) as keyof typeof BTN_ID]) ?? undefined,
  getCrystaViewItemNodeByIndex: ([code]) =>
    code === undefined ? undefined : findScreen('CrystalTowerMainView')?.getItemByCfgCode?.(int(code)),
  getHeroLevelBtn: ([code]) =>
    code === undefined ? undefined : (findScreen('HeroMainView')?.getHeroLevelBtn?.(int(code)) ?? undefined),
  getBattleRolePos: () => findScreen('HangUpView')?.getBattleRoleWorldPos?.(),
  getItemInHangupTorchView: ([code]) => findScreen('HangupTorchView')?.getItem?.(int(code)),
};
