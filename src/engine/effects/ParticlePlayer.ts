import { Container, Sprite } from 'pixi.js';
import type { SpriteFrame } from '../assets/SpriteFrame';
import { Component } from '../scene/Component';
import { RADIANS } from '../scene/space';

interface Particle {
  sprite: Sprite;
  speedX: number;
  speedY: number;
  turn: number;
  age: number;
}

/** Emits small pictures from its node; they fly, shrink and fade. Without a picture it stays empty. */
export class ParticlePlayer extends Component {
  static settings: readonly string[] = [
    'spriteFrame',
    'rate',
    'life',
    'speed',
    'angle',
    'spread',
    'gravity',
    'size',
    'most',
  ];

  spriteFrame: SpriteFrame | undefined;
  /** Particles per second. */
  rate = 10;
  /** Lifetime of a particle in seconds. */
  life = 1;
  /** Speed at the start, in units per second. */
  speed = 150;
  /** Direction in degrees, counter-clockwise from the right. */
  angle = 90;
  /** Maximum deviation from `angle` to both sides, in degrees. */
  spread = 30;
  /** Upward acceleration, in units per second squared. */
  gravity = -200;
  /** Scale of a particle at the start. */
  size = 1;
  /** Maximum number of particles at the same time. */
  most = 60;
  /** Returns numbers from 0 to 1. */
  random: () => number = Math.random;

  private readonly view = new Container();
  private readonly picture = { view: this.view };
  private readonly living: Particle[] = [];
  private readonly spare: Particle[] = [];
  private due = 0;

  override onEnable(): void {
    this.node.setPicture(this.picture);
    this.view.renderable = true;
  }

  override onDisable(): void {
    this.view.renderable = false;
    while (this.living.length) this.recycle(this.living.length - 1);
    this.due = 0;
    this.node.requestDraw();
  }

  override onDestroy(): void {
    this.node.dropPicture(this.view, { children: true });
    for (const { sprite } of this.spare) sprite.destroy();
  }

  override update(dt: number): void {
    if (!this.spriteFrame && !this.living.length) return;
    for (let i = this.living.length - 1; i >= 0; i--) this.move(i, dt);
    this.due = Math.min(this.due + dt * this.rate, this.most);
    for (; this.due >= 1; this.due--) if (this.spriteFrame && this.living.length < this.most) this.emit();
    this.node.requestDraw();
  }

  private move(index: number, dt: number): void {
    const particle = this.living[index];
    const { sprite } = particle;
    particle.age += dt;
    if (particle.age >= this.life) {
      this.recycle(index);
      return;
    }
    particle.speedY += this.gravity * dt;
    sprite.x += particle.speedX * dt;
    sprite.y -= particle.speedY * dt;
    sprite.rotation += particle.turn * dt;
    this.show(particle);
  }

  private emit(): void {
    const texture = this.spriteFrame!.texture;
    const particle = this.spare.pop() ?? { sprite: new Sprite(), speedX: 0, speedY: 0, turn: 0, age: 0 };
    const { sprite } = particle;
    const direction = (this.angle + (this.random() * 2 - 1) * this.spread) * RADIANS;
    const speed = this.speed * (0.7 + this.random() * 0.6);
    particle.speedX = Math.cos(direction) * speed;
    particle.speedY = Math.sin(direction) * speed;
    particle.turn = (this.random() - 0.5) * 4;
    particle.age = 0;
    sprite.texture = texture;
    sprite.anchor.set(0.5);
    sprite.position.set(0);
    sprite.rotation = 0;
    this.show(particle);
    this.view.addChild(sprite);
    this.living.push(particle);
  }

  private show({ sprite, age }: Particle): void {
    const remaining = 1 - age / this.life;
    sprite.alpha = Math.min(1, remaining * 2);
    sprite.scale.set(this.size * (0.4 + 0.6 * remaining));
  }

  private recycle(index: number): void {
    const [particle] = this.living.splice(index, 1);
    particle.sprite.removeFromParent();
    this.spare.push(particle);
  }
}
