/** How near a map is looked at, in steps that each double it: the way across a town, a part of it, or a door. */
export const WAY = 13;
export const TOWN = 14.5;
export const DOOR = 18;
