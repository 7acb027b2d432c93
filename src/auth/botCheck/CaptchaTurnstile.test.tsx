/*
 * Checks what the bot check passes to its form: the tokens of the outside Turnstile widget, their
 * expiry, and a message when the widget's script cannot load. The outside script is never run; the
 * tests put a stub in its place or fire the events it would cause. `draw` collects each value
 * handed to `setTurnstileToken`, so order and number of calls can be compared.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { createRef } from "react";
import { expect, it, onTestFinished, vi } from "vitest";
import { renderInApp } from "~test/render";
import { type CaptchaHandle, CaptchaTurnstile } from "./CaptchaTurnstile";

function draw() {
  const captcha = createRef<CaptchaHandle>();
  const tokens: string[] = [];
  renderInApp(<CaptchaTurnstile ref={captcha} setTurnstileToken={(token) => tokens.push(token)} />);
  return { captcha, tokens };
}

it("hands on the outside widget's tokens and their expiry, but not its own reset", async () => {
  sessionStorage.setItem("BOT_CHECK_SITE_KEY", "site-key");
  const outside = { render: vi.fn(() => "widget"), reset: vi.fn(), remove: vi.fn() };
  vi.stubGlobal("turnstile", outside);
  // With its script's tag in place the library fetches nothing.
  const script = document.head.appendChild(Object.assign(document.createElement("script"), { id: "cf-turnstile-script" }));
  // The tag and the global outlive the rendered page, and a tag left behind would keep the library
  // from adding its own in the next test.
  onTestFinished(() => {
    script.remove();
    vi.stubGlobal("turnstile", undefined);
  });

  const { captcha, tokens } = draw();
  await waitFor(() => expect(outside.render).toHaveBeenCalled());
  // The widget's callbacks are in the second argument of `render`. Calling them directly plays the
  // part of the outside widget.
  const [, widget] = outside.render.mock.lastCall as unknown as [unknown, Record<string, (token?: string) => void>];
  // Without a token there is nothing to take back, so this reset must not reach the outside
  // widget.
  captcha.current?.reset();
  expect(outside.reset).not.toHaveBeenCalled();

  act(() => widget.callback("first"));
  expect(captcha.current?.getResponse()).toBe("first");
  captcha.current?.reset();
  expect(outside.reset).toHaveBeenCalledOnce();
  expect(captcha.current?.getResponse()).toBeUndefined();

  act(() => widget.callback("second"));
  act(() => widget["expired-callback"]());
  // The reset between the two tokens adds no entry, while the expiry adds an empty string that
  // withdraws the second token.
  expect(tokens).toEqual(["first", "second", ""]);
});

it("says that the outside widget is kept out by the network", async () => {
  sessionStorage.setItem("BOT_CHECK_SITE_KEY", "site-key");
  draw();
  const script = () => document.getElementById("cf-turnstile-script");
  await waitFor(() => expect(script()).not.toBeNull());
  // A failed load is all the page notices when a network blocks the script.
  act(() => void script()?.dispatchEvent(new Event("error")));
  expect(await screen.findByText(/^The security verification could not be loaded/)).toBeVisible();
});

it("offers no way to a token without a site key outside the local environment", () => {
  // No site key is set here, and the environment is not the local one, so neither a token nor a
  // checkbox may appear.
  sessionStorage.setItem("baseEnv", "production");
  expect(draw().tokens).toEqual([]);
  expect(screen.queryByRole("checkbox")).toBeNull();
});
