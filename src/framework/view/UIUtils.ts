import { BlackEffect } from '#engine/effects/BlackEffect';
import { GrayEffect } from '#engine/effects/GrayEffect';
import { Widget } from '#engine/layout/Widget';
import type { Point } from '#engine/math/geometry';
import { shake } from '#engine/motion/shake';
import { type Tween, tween } from '#engine/motion/Tween';
import type { Component, ComponentClass } from '#engine/scene/Component';
import type { Node } from '#engine/scene/Node';
import type { Label } from '#engine/text/Label';
import { ResPathUtils } from '#extension/resources/ResPathUtils';
import { FontKeeper } from './FontKeeper';

/** Helpers for the nodes of screens. Animations are returned without being started. */
export class UIUtils {
  /** The look of locked and unavailable things. */
  static setGrey(node: Node, on: boolean): void {
    switchEffect(node, GrayEffect, on);
  }

  /** The silhouette of what the player doesn't have yet. */
  static setBlack(node: Node, on: boolean): void {
    switchEffect(node, BlackEffect, on);
  }

  /** Hides a node by its opacity, so that it keeps its place in the layout and its components go on running. */
  static setNodeRenderAble(node: Node, visible: boolean): void {
    node.opacity = visible ? 255 : 0;
  }

  static setOpacity(node: Node, value: number): void {
    node.opacity = value;
  }

  /** Sets width and height; an omitted one stays as it is. */
  static setUISize(node: Node, width?: number, height?: number): void {
    node.setSize(width ?? node.width, height ?? node.height);
  }

  /** Sets the offsets from the parent's centre, for a node with a `Widget`. */
  static setWigdetHV(node: Node, horizontal?: number, vertical?: number): void {
    const widget = node.getComponent(Widget);
    if (!widget) return;
    if (horizontal !== undefined) widget.horizontalCenter = horizontal;
    if (vertical !== undefined) widget.verticalCenter = vertical;
  }

  static setScaleVec3(node: Node, { x, y }: Readonly<Point & { z?: number }>): void {
    node.setScale(x, y);
  }

  /** Gives a label one of the bitmap fonts. */
  static setFont(name: string, label: Label): void {
    keeperOf(label).load(ResPathUtils.getFontPath(`bmf/${name}`));
  }

  /** Gives a label one of the scalable fonts. */
  static setCommonFont(name: string, label: Label): void {
    keeperOf(label).load(`login/fonts/ttf/${name}`);
  }

  /** Fades out and in again repeatedly, each in `seconds`. */
  static blink(node: Node, seconds: number): Tween<Node> {
    return tween(node).to(seconds, { opacity: 0 }).to(seconds, { opacity: 255 }).repeatForever();
  }

  /** Rotates to both sides repeatedly. */
  static shade(node: Node, seconds = 0.25, angle = 10): Tween<Node> {
    return tween(node).to(seconds, { angle }).to(seconds, { angle: -angle }).repeatForever();
  }

  /** Shakes up and down around the node's current position; each swing is smaller by the factor `decay`. */
  static shake(node: Node, seconds: number, height: number, count: number, decay: number): Tween<Node> {
    return shake(node, seconds, height, count, decay);
  }
}

function switchEffect(node: Node, type: ComponentClass, on: boolean): void {
  const effect = node.getComponent(type) ?? (on ? node.addComponent(type) : undefined);
  if (effect) effect.enabled = on;
}

function keeperOf({ node }: Component): FontKeeper {
  return node.getComponent(FontKeeper) ?? node.addComponent(FontKeeper);
}
