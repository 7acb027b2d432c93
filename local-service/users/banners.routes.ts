/*
 * Serves the banners that concern the signed-in user and remembers which ones that user has
 * dismissed. Dismissals are kept per user id, apart from the banners, so one user's choice leaves
 * the banner in place for others.
 */
import { ok, Refusal, type Routes } from "../answers";
import { stateById, type World, worldState } from "../world";

type Banner = {
  bannerId: string;
  type: string;
  hasDismiss: boolean;
  titleText?: string;
  bannerText?: string;
  callToActionUrl?: string;
  callToActionText?: string;
};

/** `userIds` narrows who sees a banner; without it everybody does. */
export const bannersOf = worldState((): (Banner & { userIds?: string[] })[] => [
  {
    bannerId: "maintenance",
    type: "WARNING",
    titleText: "Planned maintenance",
    bannerText: "Remote access pauses on Sunday from 02:00 to 02:30 UTC.",
    hasDismiss: true,
    callToActionUrl: "/#/notifications",
    callToActionText: "Notifications",
    userIds: ["ops", "sso"],
  },
]);

const dismissedBy = stateById(() => new Set<string>());

export const hints = () => ["Service banners: the operations and single sign-on logins have one"];

export default function bannerRoutes(routes: Routes, world: World) {
  routes.get("/v1/banners", (call) => {
    const { userId } = call.var.user;
    // Without `userIds` the check falls back to true; an empty list would hide the banner from
    // everybody.
    const shown = bannersOf(world).filter(
      ({ bannerId, userIds }) => (userIds?.includes(userId) ?? true) && !dismissedBy(world, userId).has(bannerId),
    );
    // `userIds` is taken out, so the page doesn't learn who else sees the banner.
    return call.json(shown.map(({ userIds: _, ...banner }) => banner));
  });

  routes.post("/v1/banners/dismiss", async (call) => {
    const { bannerId } = await call.req.json();
    const banner = bannersOf(world).find((one) => one.bannerId === bannerId);
    // An unknown id ends here too, since no banner is found.
    if (!banner?.hasDismiss) throw new Refusal(400, "This banner cannot be dismissed.");
    dismissedBy(world, call.var.user.userId).add(bannerId);
    return ok(call);
  });
}
