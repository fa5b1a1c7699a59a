import type { Component } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import type { Hearing } from '#runtime/Hearing';
import { NoticeMgr, type NoticePlace } from './NoticeMgr';

/** A screen, or a part of one. */
interface Screen {
  readonly hearing: Hearing;
}

/** Shows a red dot on a node until the screen closes: `showDot(this, NoticeType.Friend, this.ui.btn_ok.node);` */
export function showDot(screen: Screen, type: number, node: Node, place?: NoticePlace): void {
  NoticeMgr.Ins.addNoticeListener(type, node, place);
  screen.hearing.onEnd(() => NoticeMgr.Ins.removeNoticeListener(type, node));
}

/** Like `showDot`, but with a sprite of the screen as the dot, and optionally a label for the number. */
export function showOwnDot(screen: Screen, type: number, sprite: Component, label?: Component): void {
  NoticeMgr.Ins.addNoticeListenerFromCustom(type, sprite, label);
  screen.hearing.onEnd(() => NoticeMgr.Ins.removeNoticeListener(type, sprite.node));
}
