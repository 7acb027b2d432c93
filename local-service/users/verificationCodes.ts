import { Refusal } from "../answers";
import type { World } from "../world";

export type SentCode = { digits: string; attemptsLeft: number };

/** `to` is a phone number or an e-mail address. The caller keeps the result in place of any earlier code. */
export function sendVerificationCode(world: World, to: string): SentCode {
  const digits = String(crypto.getRandomValues(new Uint32Array(1))[0] % 1_000_000).padStart(6, "0");
  world.send({ to, subject: "Your verification code", code: `${digits.slice(0, 3)}-${digits.slice(3)}` });
  return { digits, attemptsLeft: 5 };
}

/** Refuses unless `typed` is the code that was sent, with or without its hyphen. */
export function checkVerificationCode(sent: SentCode | undefined, typed: unknown) {
  if (sent?.attemptsLeft === 0) throw new Refusal(429, "Too many attempts. Please ask for another code.");
  if (sent && String(typed).replace("-", "") === sent.digits) return;
  if (sent) sent.attemptsLeft--;
  throw new Refusal(401, "The verification code is incorrect.");
}
