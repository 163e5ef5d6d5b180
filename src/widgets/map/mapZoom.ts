/** How near a map is looked at, in steps that each double it: a part of a town, or the door of a shop. */
export const TOWN = 14.5;
export const DOOR = 18;
