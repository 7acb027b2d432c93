import { screen } from "@testing-library/react";
import type { UserEvent } from "@testing-library/user-event";
import { SAMPLE_PASSWORD } from "~service/seed/people";
import { press } from "./buttons";
import { service } from "./service";

export async function fillIn(user: UserEvent, label: string, text: string) {
  await user.clear(await screen.findByLabelText(label));
  await user.paste(text);
}

/** Fills in and sends the login form as the sample user with this id. */
export async function logIn(user: UserEvent, userId: string, password = SAMPLE_PASSWORD) {
  await fillIn(user, "Email", service.world.users.get(userId)?.username ?? userId);
  await fillIn(user, "Password", password);
  await press(user, "Log In");
}

/** The id of the user whose session the browser holds. */
export const signedInUserId = () => service.world.sessions.get(localStorage.getItem("accessToken") ?? "")?.userId;
