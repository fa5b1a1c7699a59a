type Split<
  Text extends string,
  Gap extends string,
  Found = never,
> = Text extends `${infer First}${Gap}${infer Rest}` ? Split<Rest, Gap, Found | First> : Found | Text;

type Names<Text extends string> = Exclude<Split<Split<Text, '\n'>, ' '>, ''>;

/**
 * The drawings that the game uses, by their names in the icon set. Drawings of a family share pages in this order, so
 * those shown together load together. A path whose name says nothing gets a drawing of its family.
 */
const families = {
  /** All that the main screen shows: its buttons, the menu, the currencies, and the flames on the field. */
  main: `crossed-swords lion shield crystal-ball backpack castle locked fire shopping-bags coin gem-stone
    flexed-biceps honey-pot wrapped-gift calendar trophy fishing-pole money-bag party-popper envelope
    busts-in-silhouette scroll bar-chart teddy-bear ticket gear speech-balloon paw-prints video-game shopping-cart
    film-frames ogre key red-envelope moon-cake red-paper-lantern spiral-calendar bullseye rosette television house
    bouquet`,
  /** Signs of a hero's attributes, which are shown together in one list. */
  attributes: `red-heart running-shoe collision bomb military-helmet dashing-away fire safety-vest bow-and-arrow
    boxing-glove hammer unlocked pick drop-of-blood cactus sparkling-heart heart-with-ribbon crown chains
    reminder-ribbon droplet scarf dizzy magic-wand dagger leaf-fluttering-in-wind snowflake sparkles`,
  /** Heroes, and portraits of players. */
  heroes: `tiger-face bear fox rabbit-face panda wolf cat-face dog-face owl penguin unicorn dragon-face
    koala polar-bear frog monkey-face raccoon hamster mouse-face pig-face
    cow-face horse-face moose gorilla orangutan eagle duck swan rooster parrot peacock flamingo phoenix-bird
    black-cat turtle crocodile dragon sauropod t-rex whale
    seal otter shark octopus squid jellyfish elephant mammoth rhinoceros hippopotamus giraffe kangaroo sloth
    beaver hedgehog chipmunk leopard zebra deer llama
    ram bison hatching-chick front-facing-baby-chick lady-beetle butterfly honeybee snowman-without-snow robot
    person-fairy person-mage person-elf person-genie ninja sun-with-face full-moon-face new-moon-face dodo goose
    poodle`,
  /** Monsters. */
  creeps: `boar bat spider scorpion snake rat crab ghost goblin ogre skull alien-monster jack-o-lantern bug beetle
    ant cactus mushroom blackbird snail
    lizard lobster skunk badger angry-face-with-horns alien clown-face troll moai water-buffalo turkey shrimp
    blowfish cricket mosquito fly cockroach worm smiling-face-with-horns pile-of-poo`,
  fish: `fish tropical-fish dolphin spouting-whale oyster coral spiral-shell fried-shrimp bubbles wood hiking-boot
    canned-food anchor ring-buoy sailboat hook bucket basket diving-mask water-wave thread soap`,
  /** Species that share a drawing and differ in colour. The number is the rotation of its hue in degrees. */
  kinds: `fish-30 fish-60 fish-120 fish-150 fish-180 fish-240 fish-300 fish-330 tropical-fish-30 tropical-fish-60
    tropical-fish-120 tropical-fish-150 tropical-fish-180 tropical-fish-210 tropical-fish-240 tropical-fish-270
    tropical-fish-300 tropical-fish-330 dolphin-60 dolphin-120 dolphin-180 blowfish-60 blowfish-120 blowfish-180
    blowfish-240 blowfish-270 blowfish-300 shrimp-60 shrimp-120 shrimp-180 shrimp-240 shrimp-300 jellyfish-300
    snail-240 octopus-240 whale-60`,
  weapons: `dagger axe bow-and-arrow boomerang bomb hammer pick hammer-and-pick hammer-and-wrench wrench
    carpentry-saw screwdriver kitchen-knife trident-emblem magic-wand water-pistol firecracker scissors broom
    fountain-pen`,
  gear: `military-helmet coat gloves running-shoe ring crown top-hat billed-cap graduation-cap womans-hat
    rescue-workers-helmet scarf kimono martial-arts-uniform t-shirt womans-boot boxing-glove goggles glasses
    safety-vest`,
  treasures: `clutch-bag old-key money-with-wings dollar-banknote credit-card admission-tickets label package handbag
    briefcase purse prayer-beads nazar-amulet hamsa compass magnet crystal-ball alembic test-tube sparkles
    amphora`,
  medals: `1st-place-medal 2nd-place-medal 3rd-place-medal military-medal sports-medal reminder-ribbon star
    glowing-star shooting-star dizzy hundred-points up-button sparkle medical-symbol chequered-flag
    triangular-flag white-flag black-flag pirate-flag crossed-flags`,
  magic: `fire droplet snowflake high-voltage cyclone leaf-fluttering-in-wind rock mountain volcano tornado comet
    cloud-with-lightning collision dashing-away anger-symbol heart-on-fire sparkling-heart broken-heart drop-of-blood
    eye
    sun rainbow cloud wind-face milky-way ringed-planet crescent-moon ice zzz sweat-droplets chains link clamp
    prohibited locked unlocked stop-sign warning hourglass-done stopwatch`,
  nature: `four-leaf-clover shamrock herb seedling evergreen-tree deciduous-tree palm-tree maple-leaf fallen-leaf
    sunflower tulip rose cherry-blossom hibiscus lotus white-flower feather egg nest-with-eggs`,
  food: `meat-on-bone red-apple poultry-leg bread cheese-wedge candy lollipop cookie doughnut birthday-cake
    strawberry grapes watermelon peach banana cherries lemon pineapple carrot hot-pepper
    pizza hamburger sushi dumpling rice-ball dango shaved-ice ice-cream cupcake chocolate-bar bubble-tea
    hot-beverage teapot tropical-drink beer-mug glass-of-milk popcorn pancakes custard cooked-rice`,
  papers: `open-book books closed-book green-book blue-book orange-book notebook ledger memo clipboard
    page-with-curl bookmark-tabs love-letter incoming-envelope postbox tear-off-calendar alarm-clock bell megaphone
    loudspeaker`,
  toys: `game-die slot-machine puzzle-piece kite yo-yo nesting-dolls balloon joystick soccer-ball basketball
    guitar drum violin trumpet maracas joker flower-playing-cards mahjong-red-dragon chess-pawn carousel-horse
    fuel-pump racing-car`,
  /** Figures of the games of skill. */
  games: `bird`,
  places: `tent camping circus-tent stadium classical-building japanese-castle hut desert-island national-park
    ferris-wheel ship rocket flying-saucer fountain tokyo-tower shinto-shrine bridge-at-night mount-fuji hot-springs
    factory convenience-store`,
  festive: `fireworks sparkler confetti-ball christmas-tree snowman sled pine-decoration carp-streamer wind-chime
    tanabata-tree japanese-dolls heart-with-ribbon ribbon santa-claus performing-arts bottle-with-popping-cork
    clinking-glasses musical-notes microphone mirror-ball`,
  signs: `bust-in-silhouette handshake thumbs-up thumbs-down clapping-hands waving-hand victory-hand ok-hand
    raised-fist backhand-index-pointing-up magnifying-glass-tilted-left red-question-mark red-exclamation-mark
    check-mark cross-mark-button red-heart beating-heart anatomical-heart brain bone
    chart-increasing chart-decreasing clockwise-vertical-arrows camera movie-camera mobile-phone laptop
    musical-score headphone speaker-high-volume muted-speaker battery light-bulb telescope globe-with-meridians
    world-map pushpin paperclip wastebasket identification-card`,
  /** The chat's emoji, in the order of their numbers. */
  faces: `grinning-face beaming-face-with-smiling-eyes face-with-tears-of-joy rolling-on-the-floor-laughing
    smiling-face-with-heart-eyes smiling-face-with-sunglasses winking-face thinking-face loudly-crying-face
    pouting-face face-blowing-a-kiss star-struck partying-face sleeping-face exploding-head money-mouth-face
    hugging-face shushing-face face-with-rolling-eyes flushed-face
    smiling-face grinning-face-with-big-eyes grinning-face-with-smiling-eyes grinning-squinting-face
    grinning-face-with-sweat slightly-smiling-face upside-down-face smiling-face-with-smiling-eyes
    smiling-face-with-halo smiling-face-with-hearts kissing-face kissing-face-with-closed-eyes
    face-savoring-food face-with-tongue winking-face-with-tongue zany-face squinting-face-with-tongue
    face-with-hand-over-mouth face-with-raised-eyebrow neutral-face
    expressionless-face face-without-mouth smirking-face unamused-face grimacing-face lying-face relieved-face
    pensive-face sleepy-face drooling-face face-with-medical-mask face-with-thermometer face-with-head-bandage
    nauseated-face sneezing-face hot-face cold-face woozy-face knocked-out-face cowboy-hat-face
    disguised-face nerd-face face-with-monocle confused-face worried-face slightly-frowning-face
    face-with-open-mouth hushed-face astonished-face pleading-face frowning-face-with-open-mouth anguished-face
    fearful-face anxious-face-with-sweat sad-but-relieved-face crying-face face-screaming-in-fear confounded-face
    persevering-face disappointed-face
    downcast-face-with-sweat weary-face tired-face yawning-face face-with-steam-from-nose angry-face
    face-with-symbols-on-mouth melting-face saluting-face shaking-face smiling-cat-with-heart-eyes
    cat-with-tears-of-joy pouting-cat see-no-evil-monkey hear-no-evil-monkey speak-no-evil-monkey two-hearts
    heart-with-arrow kiss-mark revolving-hearts`,
} as const;

export type Family = keyof typeof families;
export type IconName = Names<(typeof families)[Family]>;

const split = (text: string) => text.split(/\s+/) as IconName[];

/** The names of each family. An icon in several families lies on the pages of the first. */
export const iconFamilies = Object.fromEntries(
  Object.entries(families).map(([family, text]) => [family, split(text)]),
) as Record<Family, IconName[]>;

export const iconNames: ReadonlySet<string> = new Set(Object.values(iconFamilies).flat());
